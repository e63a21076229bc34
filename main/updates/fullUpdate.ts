import type { WebContents } from 'electron'
import type { AppUpdater } from 'electron-updater'
import type { UpdateMessage } from '#contract/system'
import { answer, tell } from '../channels'
import { isTrustworthy } from '../downloads/remoteFile'

/** Lets the pages drive the updater. It tells its course to the page that asked last whether there is an update. */
export function answerFullUpdates(updater: AppUpdater, feed: string) {
  let page: WebContents | undefined

  function say(state: UpdateMessage['state'], msg: unknown = '') {
    if (!page) return
    console.log('发送消息')
    tell(page, 'update-msg', { state, msg })
  }
  const report = (state: UpdateMessage['state'], line: string) => () => {
    console.log(line)
    say(state)
  }

  // Its course is told below.
  updater.logger = null
  updater.autoDownload = false
  updater.autoInstallOnAppQuit = false
  updater.on('checking-for-update', report(0, '开始检查更新'))
  updater.on('update-available', report(1, '有更新'))
  updater.on('update-not-available', report(2, '没有更新'))
  updater.on('download-progress', (progress) => say(3, progress))
  updater.on('update-downloaded', report(4, 'done'))
  updater.on('error', ({ message }) => {
    console.log('更新出现错误', message)
    say(-1, message.includes('sha512 checksum mismatch') ? 'sha512校验失败' : '错误信息请看主进程控制台')
  })

  answer('check-update', (_, asking) => {
    page = asking
    // The installer may be unsigned, and what it is checked by comes from the same place.
    if (!isTrustworthy(feed)) {
      updater.emit('error', new Error('更新地址必须使用 https'))
      return
    }
    updater.checkForUpdates().catch((error: Error) => console.log('网络连接问题', error.message))
  })
  answer('download-update', () => {
    // The event above tells what went wrong.
    updater.downloadUpdate().catch(() => undefined)
  })
  answer('confirm-update', () => updater.quitAndInstall())
}
