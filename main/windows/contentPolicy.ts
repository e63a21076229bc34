/**
 * What application pages may load. They can reach the system, so scripts are the application's own: nothing that a user has
 * written into a note or a chat runs. Pictures and films lie anywhere. So do services, which name further ones at run time;
 * whose answers a page may read is decided in readableHosts.
 */
const sources = {
  'default-src': "'self'",
  'script-src': "'self'",
  'worker-src': "'self' blob:",
  // The control kit, the editor and what users write bring styles of their own.
  'style-src': "'self' 'unsafe-inline'",
  'font-src': "'self' data:",
  'img-src': "'self' data: blob: http: https:",
  'media-src': "'self' data: blob: http: https:",
  'connect-src': "'self' data: blob: http: https: ws: wss:",
  'frame-src': "'self' blob:",
  // Shows PDF files.
  'object-src': 'blob:',
  'base-uri': "'none'",
}

/** A provider's script, where a window needs one, comes from the hosts named, together with its styles and fonts. */
export const contentPolicy = (provider: string[] = []) =>
  Object.entries(sources)
    .map(([kind, from]) => [kind, from, ...(/^(script|style|font)-/.test(kind) ? provider : [])].join(' '))
    .join('; ')
