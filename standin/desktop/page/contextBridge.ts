type Callable = (...args: unknown[]) => unknown

/** What crosses between the preload script and the page is copied, functions are called across. */
function cross(value: unknown): unknown {
  if (typeof value === 'function') {
    const called = value as Callable
    return (...args: unknown[]) => cross(called(...args.map(cross)))
  }
  if (value instanceof Promise) return value.then(cross)
  if (isPlain(value) && Object.values(value).some(holdsFunction))
    return Object.freeze(Object.fromEntries(Object.entries(value).map(([name, part]) => [name, cross(part)])))
  return structuredClone(value)
}

const isPlain = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

const holdsFunction = (value: unknown): boolean =>
  typeof value === 'function' || (isPlain(value) && Object.values(value).some(holdsFunction))

export const contextBridge = {
  exposeInMainWorld(name: string, api: unknown) {
    if (name in window) throw new Error(`Cannot bind an API on top of an existing property on the window object`)
    Object.defineProperty(window, name, { value: cross(api), enumerable: true })
  },
}

/** The page's window as the preload script sees it: what the script adds stays unseen by the page. */
export function isolated(page: Window): object {
  const own = {}
  return new Proxy(own, {
    has: (_, name) => name in own || name in page,
    get(_, name) {
      if (name in own) return Reflect.get(own, name) as unknown
      const value = Reflect.get(page, name) as unknown
      // The browser's functions work on the real window only; classes go as they are.
      return typeof value === 'function' && !('prototype' in value) ? (value as Callable).bind(page) : value
    },
  })
}
