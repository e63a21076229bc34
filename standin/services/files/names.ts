import { join } from 'node:path'
import { refuse } from '../http/answers'

/** A name that can stand in an address, in a list joined by commas, and on any disk. */
export const tame = (name: string) => name.replace(/[\p{Cc}/\\:*?"<>|,#%&]/gu, '_').replace(/^\.+/, '_') || 'file'

/** Where the file of that address lies, below the folder of all files. */
export function placeOf(folder: string, key: string) {
  const parts = key.split('/')
  if (parts.some((part) => !part || part.startsWith('.') || part.includes('\\'))) refuse('文件名无效', 400)
  return join(folder, ...parts)
}
