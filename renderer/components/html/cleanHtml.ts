import DOMPurify from 'dompurify'

/** What may hold addresses: `style` those of backgrounds. */
const addresses = ['src', 'srcset', 'poster', 'href', 'background', 'style']

const cleaner = DOMPurify()
cleaner.addHook('afterSanitizeAttributes', (element) => {
  for (const name of addresses) {
    const value = element.getAttribute(name)
    // "//host/a.png" means the page's own scheme, under which no other host is found. Sounds that are written out begin so, too.
    if (value?.includes('//')) element.setAttribute(name, value.replace(/(?<![^\s,("']|base64,)\/\//g, 'https://'))
  }
  if (element.tagName === 'A') {
    element.setAttribute('target', '_blank')
    element.setAttribute('rel', 'noopener noreferrer')
  }
  if (element instanceof HTMLMediaElement) {
    element.autoplay = false
    // What doesn't play by itself needs something to start it with.
    element.controls = true
  }
})

/**
 * HTML from outside, without anything that runs or asks for input. Its links open outside the window, its films and
 * sounds wait for a click.
 */
export const cleanHtml = (html: string) =>
  cleaner.sanitize(html, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'input', 'button', 'select', 'textarea'],
  })
