import { ElLoading } from 'element-plus'
import { saveFile } from './saveAs'

/** Saves an exported workbook where the user chooses. The window rests until it is there. */
export async function saveExport(url: string, filename: string) {
  const veil = ElLoading.service({ lock: true, text: '正在导出...', background: 'rgba(0, 0, 0, 0.7)' })
  return saveFile(url, filename).finally(() => veil.close())
}
