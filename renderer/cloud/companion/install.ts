import type { CompanionVersion } from '#contract/companion'
import { openDialog } from '@/components/dialogs/openDialog'
import { askDesktop, followDownload, tell } from '@/core/desktop/desktop'
import { mustConfirm, toast } from '@/core/prompts'
import { companionBridge, type Installation, useCompanion } from '@/session/companion'
import InstallProgress from './InstallProgress.vue'

/** Shows the running installation, or where to install what is missing. */
export async function openInstallation() {
  const { default: InstallFolders } = await import('./InstallFolders.vue')
  await openDialog(useCompanion().down_status ? InstallProgress : InstallFolders)
}

/** Fetches and unpacks every version whose launcher is missing. False when a folder is still to be chosen. */
export function installCompanion() {
  if (companionBridge.get_companion_setting_path()) {
    toast('error', '请设置绘境软件保存路径')
    return false
  }
  const missing = companionBridge.down_companion_exe()
  if (missing.length && !useCompanion().down_status) void install(missing)
  return true
}

async function install(versions: CompanionVersion[]) {
  const companion = useCompanion()
  companion.installations = versions.map(({ version }) => ({ version, percent: 0, down_status: 1 }))
  void openDialog(InstallProgress)
  window.addEventListener('keydown', holdPage, { capture: true })
  try {
    await Promise.all(versions.map((version, index) => installOne(version, companion.installations[index]!)))
    companion.installations = []
    void mustConfirm('绘境软件下载成功，选择任意项目打开即可使用', { type: 'success' })
  } catch (error) {
    console.error(error)
    companion.installations = []
    toast('error', '下载绘境失败，请稍后再试')
  } finally {
    window.removeEventListener('keydown', holdPage, { capture: true })
  }
}

/** A page that is loaded anew would not unpack what it has asked for: nobody else hears of the key. */
function holdPage(event: KeyboardEvent) {
  if (event.key !== 'F5') return
  event.preventDefault()
  event.stopImmediatePropagation()
  if (!event.repeat) void mustConfirm('绘境软件正在下载，请勿刷新页面')
}

async function installOne({ version, filename, downUrl, path }: CompanionVersion, installation: Installation) {
  await new Promise<void>((done, failed) => {
    const stop = followDownload(downUrl, {
      progress: ({ percent }) => (installation.percent = Math.round(Number(percent) * 100)),
      done: () => end(),
      error: (reason) => end(new Error(reason)),
      paused: () => console.log('paused', downUrl),
    })
    function end(failure?: Error) {
      stop()
      if (failure) failed(failure)
      else done()
    }
    tell('download_exe', { url: downUrl, filename, directory: path })
  })
  installation.down_status = 2
  await askDesktop('unpack-companion', { version })
  installation.down_status = 3
}

/** On a cloud PC the client is used from its place there, and offered at once when it is missing. */
export async function prepareCloudCompanion() {
  const companion = useCompanion()
  // What is known from the start must not come after the news.
  await companion.ready
  await askDesktop('use-cloud-companion', { version: companion.vnNewVersion })
  if (!companionBridge.has_companion_exe_all()) return
  await mustConfirm('系统检测到您还未安装筑映绘境软件！为了您能打开筑映项目，请点击下载安装！', {
    type: 'info',
    confirmButtonText: '立即安装',
  })
  installCompanion()
}
