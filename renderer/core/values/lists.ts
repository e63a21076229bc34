/** The elements of a text that the services join by commas; none in an empty one. */
export const listOf = (text?: string | null) => (text ?? '').split(',').filter(Boolean)

/** The addresses of pictures that a JSON text lists. Shops write them, and some write nonsense. */
export function addressesIn(json?: string): string[] {
  try {
    const listed: unknown = JSON.parse(json || '[]')
    return Array.isArray(listed) ? listed.filter((one): one is string => typeof one === 'string' && one !== '') : []
  } catch {
    return []
  }
}
