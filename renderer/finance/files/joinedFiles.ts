import { fileNameIn } from '@/core/values/format'
import { saveAttachment, saveFile } from '@/core/desktop/saveAs'

/** Files as the records hold them: addresses and names, each joined by commas, in the same order. */
type Joined = string | null | undefined

/** One that has no name of its own among the others stays without; where none has, their addresses tell it. */
export function filesOf(urls: Joined, names: Joined) {
  const named = names?.split(',')
  return (urls ?? '')
    .split(',')
    .filter(Boolean)
    .map((url, index) => ({ url, name: named ? (named[index] ?? '') : fileNameIn(url) }))
}

/** Has all of them saved at once; each asks for its place, and those that arrive are told. */
export const saveTogether = (urls: Joined, names?: Joined) =>
  Promise.all(filesOf(urls, names).map(({ url, name }) => saveAttachment(url, name)))

/** Has one saved after the other. A file that fails, or that the user doesn't want, keeps none of the others back. */
export async function saveInTurn(urls: Joined, names?: Joined) {
  for (const { url, name } of filesOf(urls, names)) await saveFile(url, name, { done: '', cancelled: '' })
}
