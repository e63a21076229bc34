import { askDesktop, hear } from '@/core/desktop/desktop'
import { toast } from '@/core/prompts'
import { payload } from '@/core/request'
import { storage } from '@/core/storage'
import { getHuijingUpdatePakV27 } from '@/services/projectApi'
import { useCompanion } from '@/session/companion'

/** Has the main process bring the companion client's scenes up to date. */
export async function updateScenePacks() {
  const packs = await payload(getHuijingUpdatePakV27())
  await askDesktop('hJ-download', { ...packs, path: storage.text(`lxu_path_${useCompanion().vnNewVersion}`) })
}

/** Tells of each pack that is fetched. */
export const tellOfScenePacks = () =>
  hear('hJ-download-progress', ({ type }) => {
    if (type === 'download_start') toast('info', '检测到绘境更新, 开始下载...')
    if (type === 'download_complete') toast('success', '绘境更新完成')
  })
