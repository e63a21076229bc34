/*
 * Describes, for each list of a project's files, where uploads go, what the picker accepts, what
 * the form says and how a finished upload becomes a `ProjectFile`. A form looks its list up in
 * `fieldKinds`; the `Record` type demands an entry for every `FileList`.
 */
import type { ProjectFile } from '#contract/records/project'
import { ofKind } from '@/core/forms/checkFile'
import type { UploadEntry } from '@/core/forms/useUploadList'
import { fileNameIn } from '@/core/values/format'
import type { UploadTarget } from '@/services/uploads'
import { type FileList, newAttachment, newMaterial } from './projectFiles'

export interface FieldKind {
  target: UploadTarget
  /** Empty for anything. */
  accept: string
  button: string
  hints: string[]
  entry: (arrived: UploadEntry) => ProjectFile
}

const pictures = '.png,.jpg,.jpeg,.gif,.webp,.bmp'
/** Not every system tells what kind these are. */
export const films = '.mp4,.mov,.webm,.avi,.mkv,.flv'

/** How forms add to what a project keeps. */
export const fieldKinds: Record<FileList, FieldKind> = {
  attachmentList: {
    target: 'chat',
    accept: '',
    button: '添加附件',
    hints: ['支持上传各类文件格式，包含3D类的skp、fbx、3ds、dwg等格式'],
    entry: newAttachment,
  },
  materialList: {
    target: 'chat',
    accept: pictures,
    button: '添加素材',
    hints: ['1.自主上传图片类素材', '2.来自素材管理中收藏的本项目的素材'],
    // The name comes from the stored address, not from the upload's own name as in `picList`.
    entry: ({ url }) => newMaterial(url, fileNameIn(url)),
  },
  picList: {
    target: 'album',
    accept: `${pictures},${films}`,
    button: '上传图片/视频',
    hints: ['通过项目场景上传及输出的优质图片/视频'],
    entry: ({ name = '', url, cover, file }) => ({
      name,
      type: 2,
      url,
      isVideo: ofKind(`video/*,${films}`).holds(file!, 0),
      videoCoverUrl: cover,
    }),
  },
}
