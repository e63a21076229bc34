import { join, relative } from 'node:path'
import { pathToFileURL } from 'node:url'
import { net, protocol } from 'electron'
import { contentPolicy } from './contentPolicy'

/** The application's own scheme gives its pages one stable origin, to which local storage belongs. */
const scheme = 'app'
export const pageOrigin = `${scheme}://workbench`

export const isApplicationPage = (address: string) => address.startsWith(`${pageOrigin}/`)

export const staticPage = (name: string) => `${pageOrigin}/static/${name}.html`

/** Every screen is this one page, at the route behind "#". */
const page = `${pageOrigin}/index.html`
/** The start of this run, in whole seconds. */
const start = `t=${Math.floor(Date.now() / 1000) * 1000}`

export const screenPage = (route: string) => `${page}?${start}#${route}`

/** A window that streams a cloud PC is served with a policy that lets the provider's script in. No link comes before `t`. */
const streaming = `${page}?streaming&`
export const streamingPage = (route: string) => `${streaming}${start}#${route}`
export const isStreamingPage = (address: string) => address.startsWith(streaming)

export const isLink = (argument = '') => argument.includes('lxu://')

/** The main window also gets the parameters of the link that the last argument of a start may be. */
export function mainPage(lastArgument = '') {
  // Websites write such links, too: a route behind "#" would be opened unasked.
  const [, parameters] = (isLink(lastArgument) && /^[^?#]*\?([^#]*)/.exec(lastArgument)) || []
  return `${page}?${start}${parameters === undefined ? '' : `&${parameters}`}`
}

/** Must run before the application is ready. */
export function registerPageScheme() {
  const privileges = { standard: true, secure: true, supportFetchAPI: true, stream: true, codeCache: true }
  protocol.registerSchemesAsPrivileged([{ scheme, privileges }])
}

interface Source {
  folder: string
  /** Serves the pages while they are being worked on. */
  developmentServer?: string
  /** Hosts of what streams cloud PCs. */
  streamingHosts: string[]
}

export function servePages({ folder, developmentServer, streamingHosts }: Source) {
  const find = (url: string) => {
    const { pathname, search } = new URL(url)
    if (developmentServer && !pathname.startsWith('/static/'))
      return net.fetch(new URL(pathname + search, developmentServer).href)
    const file = join(folder, decodeURIComponent(pathname))
    const outside = !isApplicationPage(url) || relative(folder, file).startsWith('..')
    return outside ? new Response(null, { status: 404 }) : net.fetch(pathToFileURL(file).href)
  }
  protocol.handle(scheme, async ({ url }) => {
    const found = await find(url)
    if (!new URL(url).pathname.endsWith('.html')) return found
    const headers = new Headers(found.headers)
    headers.set('content-security-policy', contentPolicy(isStreamingPage(url) ? streamingHosts : []))
    return new Response(found.body, { status: found.status, headers })
  })
}
