import type { ProjectFile } from '#contract/records/project'
import { below, type FileCheck, ofKind } from '@/core/forms/checkFile'
import type { UploadEntry } from '@/core/forms/useUploadList'
import type { UploadTarget } from '@/services/uploads'
import { newAttachment } from '@/components/files/projectFiles'

interface UploadKind {
  title: string
  target: UploadTarget
  accept: string
  checks: FileCheck[]
  tip: string
  /** What the user is told of a file that didn't arrive. */
  failure: (file: File, reason: string) => string
  entry: (stored: UploadEntry) => ProjectFile
}

const small: FileCheck = { holds: below(50), text: '文件大小不能超过50MB!' }
const documents = '.png,.jpg,.jpeg,.skp,.fbx,.3ds,.dwg,.pdf,.xlsx,.docx,.zip'

/** What can be uploaded into the attachments and the album of a project that stands. */
export const uploadKinds: Record<'attachmentList' | 'picList', UploadKind> = {
  attachmentList: {
    title: '添加附件',
    target: 'chat',
    accept: documents,
    checks: [ofKind(documents), small],
    tip: '（附件要求：大小50M内；支持png、jpg、jpeg、skp、fbx、3ds、dwg、pdf、Excel、word、zip）',
    failure: ({ name }) => `文件 ${name} 上传失败`,
    entry: newAttachment,
  },
  picList: {
    title: '添加相册',
    target: 'projectAlbum',
    accept: '.jpg,.jpeg,.png,.mp4',
    checks: [{ holds: ({ type }) => /^(image|video)\//.test(type), text: '只能上传图片或视频文件！' }, small],
    tip: '（附件要求：大小50M内；支持png、jpg、jpeg、mp4）',
    failure: (_, reason) => `上传失败：${reason}`,
    entry: ({ uid, name = '', url, cover = '', file }) => {
      const isVideo = file!.type.startsWith('video')
      const videoCoverUrl = isVideo ? cover : ''
      return { name, type: 2, url, isVideo, videoCoverUrl, status: 'success', uid, percentage: 100 }
    },
  },
}
