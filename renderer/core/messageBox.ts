import { ElMessageBox } from 'element-plus'

/** Apart from its callers, so that it loads with the first question. */
export const messageBox = ElMessageBox
