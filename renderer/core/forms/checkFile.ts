import { toast } from '@/core/prompts'

/** What a file must be, and what the user is told when it isn't. */
export interface FileCheck {
  /** Also told how many of the files picked together have been taken already. */
  holds: (file: File, taken: number) => boolean
  text: string | ((file: File) => string)
  type?: 'warning' | 'error'
}

const megabyte = 1_048_576
export const atMost = (megabytes: number) => (file: File) => file.size <= megabytes * megabyte
export const below = (megabytes: number) => (file: File) => file.size < megabytes * megabyte
export const isOfType =
  (...types: string[]) =>
  (file: File) =>
    types.includes(file.type)

/** What a field offers to choose: Windows also saves JPEG pictures as ".jfif". */
export const offered = (accept: string) => accept.replace('.jpg', '.jpg,.jfif')

/**
 * What a field accepts: extensions, as ".jpg,.png", or kinds of media, as "image/*"; an empty text takes anything. The
 * system's dialog shows other files, too, to whoever asks for them.
 */
export const ofKind = (accept: string, text?: string): FileCheck => ({
  holds: ({ name, type }) =>
    offered(accept)
      .split(',')
      .some((kind) =>
        kind.includes('/') ? type.startsWith(kind.replace('*', '')) : name.toLowerCase().endsWith(kind),
      ),
  text: text ?? (({ name }) => `不支持的文件类型: ${(/\.[^.]*$/.exec(name)?.[0] ?? name).toLowerCase()}`),
})

/** Whether a picture can be shown: its name, from which its type is told, says little. */
export const canBeShown = (picture: Blob) =>
  new Promise<boolean>((answer) => {
    const image = new Image()
    const end = (shown: boolean) => {
      URL.revokeObjectURL(image.src)
      answer(shown)
    }
    image.addEventListener('load', () => end(true))
    image.addEventListener('error', () => end(false))
    image.src = URL.createObjectURL(picture)
  })

/** Goes through the checks in their order; the first that fails is told. */
export function passes(file: File, checks: FileCheck[], taken = 0) {
  const failed = checks.find(({ holds }) => !holds(file, taken))
  if (failed) toast(failed.type ?? 'error', typeof failed.text === 'string' ? failed.text : failed.text(file))
  return !failed
}
