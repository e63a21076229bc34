const sources = import.meta.glob<string>('../../../renderer/services/*Api.ts', {
  query: '?raw',
  import: 'default',
  eager: true,
})

interface Operation {
  name: string
  method: string
  path: string
}

const methods: Record<string, string> = {
  get: 'GET',
  find: 'POST',
  post: 'POST',
  put: 'PUT',
  delete: 'DELETE',
  upload: 'POST',
}

/**
 * What the pages can ask for, read from the text of the declarations: running them here would bring along the whole
 * kit that the pages are built with.
 */
export const operations: Operation[] = Object.values(sources).flatMap((source) =>
  [
    ...source.matchAll(
      /^export const (\w+) = (?:\w+|service\([^)]*\))\.(get|find|post|put|delete|upload)\b[^]*?['`]([/{][^'`?]+)/gm,
    ),
  ].map(
    // The wallet's base already ends in "/api".
    ([, name = '', verb = '', path = '']) => ({
      name,
      method: methods[verb] ?? '',
      path: path.replace(/^\/front/, '/api$&'),
    }),
  ),
)

export const matches = (pattern: string, path: string) =>
  new RegExp(`^${pattern.replace(/{\+?\w+}|:\w+(?:{.+})?/g, '[^/]+')}$`).test(path)

export const operationAt = (method: string, path: string) =>
  operations.find((operation) => operation.method === method && matches(operation.path, path))

/** The operations that none of these routes serves. */
export const missing = (routes: { method: string; path: string }[]) =>
  operations.filter(({ method, path }) => {
    const address = path.replace(/{\+?\w+}/g, '1')
    return !routes.some((route) => route.method === method && matches(route.path, address))
  })
