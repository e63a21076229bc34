/** A name that stays in the folder it is put into, on every system. */
export const isPlainName = (name: string) => !/^\.{0,2}$|[/\\\0]/.test(name)

export function plainName(name: string) {
  if (!isPlainName(name)) throw new Error(`文件名无效：${name}`)
  return name
}
