import { basename, dirname, extname, join } from 'node:path'

/** In bytes, of which a Chinese letter has three. Windows takes more, but hardly in the path of a user's folder. */
const longestName = 255

/** The path itself, or one with a name that every disk takes: only what stands before the ending is cut. */
export function fittingPath(path: string, ending = extname(path), longest = longestName) {
  const letters = Array.from(basename(path, ending))
  while (letters.length && Buffer.byteLength(letters.join('') + ending) > longest) letters.pop()
  return join(dirname(path), letters.join('') + ending)
}

/** A name that stays in the folder it is put into, on every system. */
export const isPlainName = (name: string) => !/^\.{0,2}$|[/\\\0]/.test(name)

export function plainName(name: string) {
  if (!isPlainName(name)) throw new Error(`文件名无效：${name}`)
  return name
}
