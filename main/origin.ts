/** The application's own scheme: its pages have one stable origin, which local storage belongs to. */
export const scheme = 'app'
export const pageOrigin = `${scheme}://workbench`

export const isApplicationPage = (address: string) => address.startsWith(`${pageOrigin}/`)
