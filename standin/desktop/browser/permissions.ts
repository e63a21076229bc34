import { session } from '../downloads/session'

/** What the main process may allow a page, and the browser's names for it. */
const names = {
  media: ['audioCapture', 'videoCapture'],
  geolocation: ['geolocation'],
  notifications: ['notifications'],
  'clipboard-read': ['clipboardReadWrite'],
  'clipboard-sanitized-write': ['clipboardSanitizedWrite'],
} as const

/** All pages have one origin in the browser: what one window may use, those opened before it may from then on as well. */
const granted = new Set<(typeof names)[keyof typeof names][number]>()

/** Everything that pages may use, now that one of that address opens. The rest is refused. */
export function permitted(url: string) {
  for (const name of Object.keys(names) as (keyof typeof names)[])
    if (session.defaultSession.mayUse(name, url)) names[name].forEach((own) => granted.add(own))
  return { permissions: [...granted] }
}
