import { fileNameIn } from '@/core/values/format'
import { toast } from '@/core/prompts'
import { listOf } from '@/core/values/lists'

export interface AttachmentEntry {
  name: string
  uid?: number
  url?: string
  /** As uploads leave it. */
  response?: { result?: string }
}

export const addressOf = ({ response, url = '' }: AttachmentEntry) => response?.result || url

/** The attachments of a record that holds their addresses in one text. */
export const attachmentsOf = (field?: string | null): AttachmentEntry[] =>
  listOf(field).map((address, uid) => ({
    name: fileNameIn(address),
    uid,
    response: { result: address },
  }))

/** Whether a file can be shown here; the user is told when it can't. */
export function canPreview({ name }: AttachmentEntry) {
  const can = /\.(docx|xlsx|pdf)/.test(name)
  if (!can) toast('warning', '目前不支持该类型文件预览')
  return can
}
