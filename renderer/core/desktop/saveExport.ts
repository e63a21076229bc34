import { saveFile } from './saveAs'
import { underVeil } from '../underVeil'

/** Has an exported workbook saved where the user chooses; meanwhile the window rests. */
export const saveExport = (url: string, filename: string) => underVeil('正在导出...', () => saveFile(url, filename))
