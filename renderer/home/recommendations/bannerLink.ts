/** The page that a banner's link names, and what it is opened with. Nothing for a link that leads elsewhere. */
export function bannerLink(link = '') {
  const name = /\/chat\/([^?]*)/.exec(link)?.[1]
  if (!name) return undefined
  const query = link.slice(link.indexOf('?') + 1)
  const pairs = link.includes('?') ? query.split('&').filter(Boolean) : []
  const params = Object.fromEntries(
    pairs.map((pair) => pair.split('=').slice(0, 2).map(decodeURIComponent)).map(([key, value = '']) => [key, value]),
  )
  return { name, params }
}
