import { ElLoading } from 'element-plus'
import { ask } from './desktop'
import { toast } from './prompts'

const nameIn = (url: string) =>
  URL.canParse(url) ? decodeURIComponent(new URL(url).pathname.split('/').at(-1) ?? '') : ''

/**
 * Saves a file that the services wrote where the user wants it, and says how that ended. The window rests meanwhile. The file is
 * called as its address ends, unless that is no name.
 */
export async function saveExport(url: string, otherwise: string) {
  const veil = ElLoading.service({ lock: true, text: '正在导出...', background: 'rgba(0, 0, 0, 0.7)' })
  try {
    const { success, message } = await ask('download-file', { url, filename: nameIn(url) || otherwise })
    if (success) toast('success', message || '下载成功')
    else toast('error', message || '下载失败，请稍后重试')
  } catch (error) {
    toast('error', (error as Error).message || '下载失败，请稍后重试')
  } finally {
    veil.close()
  }
}
