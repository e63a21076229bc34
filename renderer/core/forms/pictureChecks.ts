import { below, type FileCheck, isOfType } from './checkFile'

/** What covers and other single pictures must be. */
export const pictureChecks: FileCheck[] = [
  { holds: below(2), text: '上传图片大小不能超过 2MB!', type: 'warning' },
  { holds: isOfType('image/jpg', 'image/png', 'image/jpeg'), text: '只能上传 png 或 jpg 格式的文件！' },
]
