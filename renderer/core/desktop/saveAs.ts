import { saveCancelled } from '#contract/downloads'
import { askDesktop, followDownload, tell } from './desktop'
import { toast } from '../prompts'

export type Saved = 'done' | 'cancelled' | 'failed'
const outcome = (reason: string): Saved => (reason === saveCancelled ? 'cancelled' : 'failed')

/**
 * Has a file that the services made saved where the user chooses, and tells how that went. A screen may have words of its
 * own for it; an empty text is not told.
 */
export async function saveFile(
  url: string,
  filename: string,
  texts: Partial<Record<Saved, string>> = {},
): Promise<Saved> {
  const { success, message } = await askDesktop('download-file', { url, filename }).catch(({ message }: Error) => ({
    success: false,
    message,
  }))
  const saved = success ? 'done' : outcome(message)
  const text = texts[saved] ?? (message || (success ? '下载成功' : '下载失败，请稍后重试'))
  if (text) toast(success ? 'success' : 'error', text)
  return saved
}

/** Has an attachment saved where the user chooses. Several may be under way. */
export function saveAttachment(address: string, filename = '') {
  // Each download reports under its address.
  const url = `${address}?${Date.now()}`
  return new Promise<Saved>((resolve) => {
    const stop = followDownload(url, {
      done() {
        stop()
        toast('success', '下载成功')
        resolve('done')
      },
      error(reason) {
        stop()
        if (outcome(reason) === 'failed') toast('error', '下载失败，请稍后重试')
        resolve(outcome(reason))
      },
    })
    tell('download_exe', { url, filename, directory: '' })
  })
}
