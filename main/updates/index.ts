import { join } from 'node:path'
import { app, type WebContents } from 'electron'
import { DebUpdater, MacUpdater, NsisUpdater } from 'electron-updater'
import { answer, tell } from '../channels'
import { endpoints, settings } from '../settings'
import { answerFullUpdates } from './fullUpdate'
import { hotUpdate } from './hotUpdate'

const updaters: Partial<Record<NodeJS.Platform, typeof NsisUpdater | typeof MacUpdater>> = {
  win32: NsisUpdater,
  darwin: MacUpdater,
}

/** Makes the full updater and answers its channels and those of the hot update. Runs before any window exists. */
export function registerUpdates() {
  const Updater = updaters[process.platform] ?? DebUpdater
  const feed = endpoints.production.download_exe
  const updater = new Updater({ provider: 'generic', url: feed })
  // While the application is being worked on, `dev-app-update.yml` stands for what packaging writes.
  updater.forceDevUpdateConfig = !app.isPackaged
  answerFullUpdates(updater, feed)
  answerHotUpdate()
}

function answerHotUpdate() {
  const applicationFolder = app.getAppPath()
  // Installed, this is the folder of the installation.
  const updateFolder = app.isPackaged
    ? join(applicationFolder, '../../update')
    : join(applicationFolder, '.local/update')
  /** The pages that wait for the one update that runs. */
  const asking = new Set<WebContents>()
  answer('hot-update', (_, page) => {
    const runs = asking.size > 0
    asking.add(page)
    if (runs) return
    void hotUpdate(settings.hotUpdate, endpoints.version, { applicationFolder, updateFolder }, (status) =>
      asking.forEach((page) => tell(page, 'hot-update-status', status)),
    ).finally(() => asking.clear())
  })
}
