import { join, relative } from 'node:path'
import { pathToFileURL } from 'node:url'
import { net, protocol } from 'electron'

/** The application's own scheme gives its pages one stable origin, to which local storage belongs. */
const scheme = 'app'
export const pageOrigin = `${scheme}://workbench`

export const isApplicationPage = (address: string) => address.startsWith(`${pageOrigin}/`)

export const staticPage = (name: string) => `${pageOrigin}/static/${name}.html`

/** Every screen is this one page, at the route behind "#". `t` is the start of this run, in whole seconds. */
const page = `${pageOrigin}/index.html?t=${Math.floor(Date.now() / 1000) * 1000}`

export const screenPage = (route: string) => `${page}#${route}`

/** The main window also gets the query of the `lxu://` link that the last argument of a start may carry. */
export function mainPage(lastArgument = '') {
  const question = lastArgument.includes('lxu://') ? lastArgument.indexOf('?') : -1
  return question < 0 ? page : `${page}&${lastArgument.slice(question + 1)}`
}

/** Must run before the application is ready. */
export function registerPageScheme() {
  const privileges = { standard: true, secure: true, supportFetchAPI: true, stream: true, codeCache: true }
  protocol.registerSchemesAsPrivileged([{ scheme, privileges }])
}

/** Serves the pages from a folder; while they are being worked on, from the development server named. */
export function servePages(folder: string, developmentServer?: string) {
  protocol.handle(scheme, ({ url }) => {
    const { pathname, search } = new URL(url)
    if (developmentServer && !pathname.startsWith('/static/'))
      return net.fetch(new URL(pathname + search, developmentServer).href)
    const file = join(folder, decodeURIComponent(pathname))
    const outside = !isApplicationPage(url) || relative(folder, file).startsWith('..')
    return outside ? new Response(null, { status: 404 }) : net.fetch(pathToFileURL(file).href)
  })
}
