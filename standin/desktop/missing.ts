/** Names that printers, test tools and promises look for on any object. */
const askedOfEverything = new Set(['then', 'toJSON', 'inspect', 'asymmetricMatch', 'nodeType', 'tagName', '$$typeof'])

/**
 * Makes a call of a member that Electron has and this program lacks fail with a clear sentence. The guard stands at the
 * end of the prototype chain: around the object itself it would break private fields.
 */
export function guard<T extends object>(name: string, object: T): T {
  const parent = Object.getPrototypeOf(object) as object
  const guarded = new Proxy(parent, {
    getPrototypeOf: () => parent,
    get(target, key, receiver) {
      if (typeof key === 'symbol' || key in target || key.startsWith('_') || askedOfEverything.has(key))
        return Reflect.get(target, key, receiver) as unknown
      return () => {
        throw new Error(`The desktop stand-in does not offer ${name}.${key}()`)
      }
    },
  })
  return Object.setPrototypeOf(object, guarded) as T
}
