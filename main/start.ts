import { app, type BrowserWindow } from 'electron'
import { answer, giveEndpoints, tell } from './channels'
import { keepUserData, watchForCloudPc } from './cloudPc'
import { clearInstallFolders, registerCompanion } from './companion'
import { registerDownloads, registerFileDownloads } from './downloads'
import { applicationId } from './installer'
import { registerLocalServer } from './localServer'
import { endpoints, settings } from './settings'
import { registerSystem } from './system'
import { registerUpdates } from './updates'
import { registerChildWindows } from './windows/childWindows'
import { registerCloudWindow } from './windows/cloudWindow'
import { registerFormWindows } from './windows/formWindows'
import { addTray, openMainWindow, show } from './windows/mainWindow'
import { setMenu } from './windows/menu'
import { isLink, mainPage, registerPageScheme, servePages } from './windows/pages'
import { writeDownStorage } from './windows/pageStorage'
import { icon, showOnceReady } from './windows/pageWindow'
import { limitPermissions } from './windows/permissions'
import { addAgreements, letPagesRead, letPagesReadTasks } from './windows/readableHosts'
import { openSplash } from './windows/splash'
import { registerWindowControls } from './windows/windowControls'

/*
 * The start, in its order: what pages may ask, the lock that keeps one application running, the splash, the workbench.
 */

/** How long the splash stays at least, in milliseconds. */
const splashTime = 2000

/** The main window, once there is one. */
let workbench: BrowserWindow | undefined
/** Where a link that starts the application stands. */
let lastArgument = process.argv.at(-1)

// Whoever reads this may end first. A line that can't be written would count as a mistake, and telling of that as the next.
for (const output of [process.stdout, process.stderr]) output.on('error', () => {})

registerPageScheme()
// Before anything opens the user data: local storage and the lock below stay where they were first opened.
keepUserData(settings.cloudPc)
registerLocalServer(settings.BuiltInServerPort)
giveEndpoints(endpoints)
registerWindowControls()
registerFormWindows()
registerSystem()
registerUpdates()
registerFileDownloads()
registerCompanion()

// The platform may reorder the arguments of a second start, so that start hands over its own list.
if (app.requestSingleInstanceLock({ argv: process.argv })) {
  app.on('second-instance', (_event, _argv, _folder, handedOver) => follow((handedOver as { argv: string[] }).argv))
  // macOS hands a link over by itself.
  app.on('open-url', (_event, link) => follow([link]))
  app.on('window-all-closed', () => app.quit())
  // For the command that opens the workbench: some systems end the runtime before it has any.
  if (process.env.TELLS_WINDOW) app.once('browser-window-created', () => console.log('window-created'))
  void app.whenReady().then(start)
} else {
  console.log('The workbench is open already: this start was handed over to it.')
  app.quit()
}

function follow(argv: string[]) {
  // One without a link takes none away.
  if (!workbench) lastArgument = isLink(argv.at(-1)) ? argv.at(-1) : lastArgument
  // Until its scripts have run, the page would miss it.
  else if (workbench.webContents.isLoading())
    workbench.webContents.once('did-stop-loading', () => handOver(workbench!, argv))
  else handOver(workbench, argv)
}

function handOver(window: BrowserWindow, argv: string[]) {
  show(window)
  tell(window.webContents, 'second-instance', argv)
}

function start() {
  // As the installer's shortcuts have it: a pinned icon is then the running window's.
  if (process.platform === 'win32') app.setAppUserModelId(applicationId)
  // A packaged application has its own by itself.
  if (!app.isPackaged) app.dock?.setIcon(icon)
  const { script, style, crypto, speedTest } = settings.streaming
  // What lies in the application's own folder has no host.
  const streaming = [script, style, crypto].filter((address) => URL.canParse(address))
  servePages({
    folder: __dirname,
    developmentServer: process.env.PAGES_FROM,
    streamingHosts: streaming.map((address) => new URL(address).origin),
  })
  const addresses = [...Object.values(endpoints.production), ...settings.hosts, speedTest, ...streaming]
  addresses.filter((address) => URL.canParse(address)).forEach(letPagesRead)
  answer('task-service', ({ authCookie }) => letPagesReadTasks(endpoints.production.baseUrl, authCookie))
  addAgreements()
  limitPermissions()
  writeDownStorage()
  clearInstallFolders()

  const splash = openSplash()
  splash.webContents.once('did-stop-loading', () => setTimeout(() => openWorkbench(splash), splashTime))
}

function openWorkbench(splash: BrowserWindow) {
  const window = openMainWindow(mainPage(lastArgument))
  workbench = window
  registerChildWindows(window)
  registerCloudWindow()
  setMenu()
  void showOnceReady(window).then(() => {
    if (!splash.isDestroyed()) splash.destroy()
  })
  addTray(window)
  watchForCloudPc(window, settings.cloudPc)
  registerDownloads(window)
}
