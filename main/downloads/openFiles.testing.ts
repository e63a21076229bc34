import type * as disk from 'node:fs/promises'

/** The disk as Windows has it: files that some program has open can't be moved, replaced or removed. */
export function refusingOpenFiles(real: typeof disk, open: Set<string>) {
  const refuse = (...paths: unknown[]) => {
    const held = paths.map(String).find((path) => open.has(path))
    if (held) throw Object.assign(new Error(`EPERM: operation not permitted '${held}'`), { code: 'EPERM' })
  }
  return {
    ...real,
    rename: async (...[from, to]: Parameters<typeof disk.rename>) => (refuse(from, to), real.rename(from, to)),
    rm: async (...[path, options]: Parameters<typeof disk.rm>) => (refuse(path), real.rm(path, options)),
  }
}
