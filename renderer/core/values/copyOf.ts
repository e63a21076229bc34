/**
 * Records and lists anew, down to their values: what a user types must not reach the record that the values came from,
 * which a store, another screen or a running call may hold.
 */
export function copyOf<T>(value: T): T {
  if (Array.isArray(value)) return value.map(copyOf) as T
  const isRecord = value && Object.getPrototypeOf(value) === Object.prototype
  return isRecord ? (Object.fromEntries(Object.entries(value).map(([key, part]) => [key, copyOf(part)])) as T) : value
}
