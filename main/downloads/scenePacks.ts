/*
 * Deletes obsolete packs from the client's pack folder, then fetches those not yet there, one
 * after the other. Each outcome goes to the caller as a step through `tell`, and a failure of one
 * file doesn't stop the rest. A flag shared by the whole module turns away a second update until
 * the first has ended.
 */
import { existsSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { join } from 'node:path'
import type { CheckedRequest } from '#contract/channels'
import type { PakProgress } from '#contract/downloads'
import { isPlainName, plainName } from './fileNames'
import { fetchFile } from './remoteFile'

let busy = false

/** Brings the companion client's scene packs up to date. Only one such update goes on at a time. */
export async function updateScenePacks(request: CheckedRequest<'hJ-download'>, tell: (step: PakProgress) => void) {
  const folder = join(request.path, 'VT/Content/Paks')
  // The first reason that applies wins, so a running update is reported even when the path is
  // wrong too.
  const refusal = busy
    ? '下载中，请稍后'
    : !existsSync(request.path)
      ? '路径不存在'
      : !existsSync(folder)
        ? 'Paks路径不存在'
        : undefined
  if (refusal) {
    tell({ success: false, message: refusal })
    return
  }
  // Nothing may be awaited between the check above and this line, or two updates could both pass
  // it.
  busy = true
  console.log('下载')
  try {
    // Deletions go first: a name in both lists is then fetched anew, while the other way round it
    // would be skipped as present and then deleted.
    for (const name of request.to_delete_paks) await deletePack(folder, name, tell)
    await fetchPacks(folder, request.update_list, tell)
    // Also sent when single files have failed: those were told in steps of their own.
    tell({ success: true, type: 'complete', message: '所有操作完成' })
  } catch (error) {
    console.error('hJ-download error:', error)
    tell({ success: false, type: 'error', message: '操作失败', error: (error as Error).message })
  } finally {
    busy = false
  }
}

async function deletePack(folder: string, fileName: string, tell: (step: PakProgress) => void) {
  const file = join(folder, fileName)
  // A name that isn't plain could lead out of the folder. It is passed over without a step, as is
  // a file that is already gone.
  if (!isPlainName(fileName) || !existsSync(file)) return
  try {
    await rm(file)
    console.log(`删除文件成功: ${fileName}`)
    tell({ success: true, type: 'delete', message: `删除文件: ${fileName}`, fileName })
  } catch (error) {
    const { message } = error as Error
    tell({ success: false, type: 'delete', message: `删除文件失败: ${fileName}`, fileName, error: message })
  }
}

async function fetchPacks(
  folder: string,
  packs: CheckedRequest<'hJ-download'>['update_list'],
  tell: (step: PakProgress) => void,
) {
  for (const [index, item] of packs.entries()) {
    // The last part of the path, without query or fragment: '/packs/new.pak?v=2' gives 'new.pak'.
    const fileName = item.PakUrl.split(/[?#]/)[0]?.split('/').at(-1) ?? ''
    const step = { success: true, fileName, progress: index + 1, total: packs.length, item }
    try {
      const file = join(folder, plainName(fileName))
      // Only the name counts, not the content. A pack that changed under the same name is fetched
      // only if it is also listed for deletion.
      if (existsSync(file)) {
        tell({ ...step, type: 'download_skip', message: `文件已存在: ${fileName}` })
        continue
      }
      tell({ ...step, type: 'download_start', message: `开始下载: ${fileName}` })
      await fetchFile(item.PakUrl, file)
      tell({ ...step, type: 'download_complete', message: `下载完成: ${fileName}` })
    } catch (error) {
      console.error(`下载文件失败: ${fileName}`, error)
      const { message } = error as Error
      // Built without `step`, so a failure carries neither progress nor total.
      tell({ success: false, type: 'download_error', message: `下载失败: ${fileName}`, fileName, item, error: message })
    }
  }
}
