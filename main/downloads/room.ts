import { statfs } from 'node:fs/promises'

/** Fails for more bytes than the folder's disk has left: such a length is no honest one, or the work is in vain. */
export async function ensureRoom(folder: string, bytes: number) {
  const { blocks, bavail, bsize } = await statfs(folder)
  // Some network drives don't tell.
  if (blocks && bytes > bavail * bsize) throw Object.assign(new Error('磁盘空间不足'), { code: 'ENOSPC' })
}
