import { join } from 'node:path'
import { app } from 'electron'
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
  const updater = new Updater({ provider: 'generic', url: endpoints.production.download_exe })
  // While the application is being worked on, `dev-app-update.yml` stands for what packaging writes.
  updater.forceDevUpdateConfig = !app.isPackaged
  answerFullUpdates(updater)
  answerHotUpdate()
}

function answerHotUpdate() {
  const applicationFolder = app.getAppPath()
  // Installed, this is the folder of the installation.
  const updateFolder = app.isPackaged
    ? join(applicationFolder, '../../update')
    : join(applicationFolder, '.local/update')
  let running: Promise<void> | undefined
  answer('hot-update', (_, page) => {
    running ??= hotUpdate(settings.hotUpdate, endpoints.version, { applicationFolder, updateFolder }, (status) =>
      tell(page, 'hot-update-status', status),
    ).finally(() => (running = undefined))
  })
}
