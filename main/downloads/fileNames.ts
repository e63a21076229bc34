import { existsSync } from 'node:fs'
import { join, parse } from 'node:path'

/** A name that stays in the folder it is put into, on every system. */
export const isPlainName = (name: string) => !/^\.{0,2}$|[/\\\0]/.test(name)

export function plainName(name: string) {
  if (!isPlainName(name)) throw new Error(`文件名无效：${name}`)
  return name
}

/** The path itself, or with a number if there is a file already. */
export function freePath(path: string) {
  const { dir, name, ext } = parse(path)
  let free = path
  for (let count = 1; existsSync(free); count++) free = join(dir, `${name} (${count})${ext}`)
  return free
}
