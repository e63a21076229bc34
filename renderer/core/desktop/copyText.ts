import { toast } from '../prompts'

/** Puts a text on the clipboard and tells how that went. */
export async function copyText(text: string | number, done = '复制成功', failed = '复制失败') {
  try {
    await navigator.clipboard.writeText(String(text))
    toast('success', done)
  } catch {
    toast('error', failed)
  }
}
