import { fileNameIn } from '@/core/values/format'
import { type ApiResponse, payload } from '@/core/request'
import { reasonOf } from '@/core/response'
import { toastOnce } from '@/core/toastOnce'
import { saveFile } from '@/core/desktop/saveAs'
import { underVeil } from '@/core/underVeil'

const texts = { done: '下载成功', cancelled: '' }

/** Has the back office write a workbook, while the window rests, and has it saved where the user chooses. */
export async function saveWorkbook(write: () => Promise<ApiResponse<{ fileName: string }> | undefined>) {
  try {
    const { fileName } = await underVeil('正在导出...', () => payload(write()))
    const address = `${window.desktop.endpoints.production.article}/${fileName}`
    return await saveFile(address, fileNameIn(fileName), texts)
  } catch (error) {
    toastOnce('error', reasonOf(error) ?? '下载失败，请稍后重试')
    return 'failed'
  }
}
