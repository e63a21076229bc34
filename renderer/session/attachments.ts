import { attachmentPlace } from '#contract/companion'
import { askDesktop } from '@/core/desktop/desktop'
import { toast } from '@/core/prompts'
import { storage } from '@/core/storage'
import { companionBridge, useCompanion } from './companion'

/** Where the companion client looks for files of goods. */
export const attachmentFolder = () =>
  `${companionBridge.get_companion_path(useCompanion().vnNewVersion)}/${attachmentPlace}`

/** Has the main process fetch a file into that folder; the notices follow it. Tells why when it doesn't. */
export async function fetchAttachment(file: { fileName: string; url: string }) {
  // Somebody else may work here by the time when it has arrived.
  // The main process takes names encoded.
  const fileName = file.fileName.replaceAll('%', '%25')
  const request = { createBy: storage.text('lxuUid'), ...file, fileName, targetPath: attachmentFolder() }
  // A name that can't be a file's is refused.
  const { code, message } = await askDesktop('downloadAction', request).catch(() => ({
    code: 500,
    message: '下载失败',
  }))
  if (code !== 200) toast('info', message)
}
