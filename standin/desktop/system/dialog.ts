/*
 * Asks the user by sending drawings to a window's page and awaiting what comes back. Message boxes
 * go through `drawBox`; the open and save dialogs share the loop in `chooseFiles`, where this
 * process reads the folders and the page only shows them and reports the choice. Saving over an
 * existing file leads back to a message box. When there is no window to draw in, the result is
 * that of a dialog closed without a choice.
 */
import { existsSync } from 'node:fs'
import { readdir, stat } from 'node:fs/promises'
import { homedir } from 'node:os'
import { basename, dirname, extname, join, resolve } from 'node:path'
import type { Drawings } from '../drawings'
import { standStillFor } from '../ipcMain'
import { guard } from '../missing'
import { BrowserWindow } from '../windows/browserWindow'
import type { WebContents } from '../windows/webContents'

/**
 * The window may be left out, so the length tells whether one came first, and the options are the
 * last element either way.
 */
type Asked<Options> = [options: Options] | [window: BrowserWindow, options: Options]
type Files = Drawings['files']

/** The given window, else the one that somebody most likely looks at. */
const askedWindow = <O>(asked: Asked<O>) =>
  asked.length === 2
    ? asked[0]
    : (BrowserWindow.getFocusedWindow() ?? BrowserWindow.getAllWindows().findLast((window) => window.isVisible()))

const optionsOf = <O>(asked: Asked<O>) => asked.at(-1) as O

async function drawBox(page: WebContents | undefined, asked: Electron.MessageBoxOptions) {
  const { title = '', message, detail = '', buttons = [], checkboxLabel, cancelId = 0, ...options } = asked
  const box = {
    title,
    message,
    detail,
    buttons: buttons.length ? buttons : ['确定'],
    main: options.defaultId ?? 0,
    checkbox: checkboxLabel,
    checked: options.checkboxChecked ?? false,
  }
  // The result when nobody chooses: with `cancelId` 2 the response is 2, and the checkbox keeps
  // its initial state.
  const closed = { response: cancelId, checkboxChecked: box.checked }
  // Without a page the box counts as closed at once, and so does a drawing that ends without a
  // result.
  if (!page || page.conversation.isConnected()) return (await page?.conversation.draw('box', box).result) ?? closed
  // Nothing can be drawn over a site. Its browser asks there, and knows two answers.
  const agrees = await page.executeJavaScript(`confirm(${JSON.stringify(`${message}\n${detail}`)})`).catch(() => false)
  // A yes must become a button other than the cancelling one: `cancelId` 0 gives 1, `cancelId` 1
  // gives 0. With fewer than two buttons both answers give `cancelId`.
  return agrees && buttons.length > 1 ? { ...closed, response: cancelId ? 0 : 1 } : closed
}

/** Dialogs of the system, drawn over the page of their window. */
export const dialog = guard('dialog', {
  showMessageBox(...asked: Asked<Electron.MessageBoxOptions>): Promise<Electron.MessageBoxReturnValue> {
    const answer = drawBox(askedWindow(asked)?.webContents, optionsOf(asked))
    if (asked.length === 1) standStillFor(answer)
    return answer
  },

  /** No page can draw while this program waits for it: the box counts as closed. */
  showMessageBoxSync: (...asked: Asked<Electron.MessageBoxSyncOptions>) => optionsOf(asked).cancelId ?? 0,

  showErrorBox(title: string, content: string) {
    console.error(`${title}\n${content}`)
    // The list of one element makes `askedWindow` look for a window itself. Nobody waits for this
    // box.
    void drawBox(askedWindow([{}])?.webContents, { title, message: content })
  },

  async showOpenDialog(...asked: Asked<Electron.OpenDialogOptions>) {
    const { title, buttonLabel, defaultPath, filters, properties = ['openFile'] } = optionsOf(asked)
    // `openDirectory` decides alone: when `openFile` is given too, the list still shows folders
    // only.
    const folders = properties.includes('openDirectory')
    const filePaths = await chooseFiles(askedWindow(asked), defaultPath, filters, {
      title: title ?? (folders ? '选择文件夹' : '打开文件'),
      button: buttonLabel ?? '打开',
      folders,
      several: properties.includes('multiSelections'),
    })
    return { canceled: !filePaths.length, filePaths }
  },

  async showSaveDialog(...asked: Asked<Electron.SaveDialogOptions>) {
    const { title = '保存文件', buttonLabel: button = '保存', defaultPath = '', filters } = optionsOf(asked)
    const window = askedWindow(asked)
    const options = { title, button, name: basename(defaultPath), folders: false, several: false }
    const [chosen = ''] = await chooseFiles(window, defaultPath, filters, options)
    const extension = filters?.[0]?.extensions[0] ?? '*'
    // `plan` with a first extension of `md` becomes `plan.md`, while `plan.txt` stays as it is. An
    // empty choice stays empty and so counts as canceled.
    const filePath = chosen && !extname(chosen) && extension !== '*' ? `${chosen}.${extension}` : chosen
    return { canceled: !filePath || !(await mayReplace(filePath, window)), filePath }
  },
})

async function mayReplace(path: string, window?: BrowserWindow) {
  if (!existsSync(path)) return true
  // No `cancelId` is given, so closing the box answers 0 and the file is kept.
  const question = { message: `“${basename(path)}”已存在，要替换它吗？`, buttons: ['取消', '替换'], defaultId: 1 }
  // An undefined window must not be passed on: two arguments would count as a window given, and no
  // other would be looked for.
  const { response } = await (window ? dialog.showMessageBox(window, question) : dialog.showMessageBox(question))
  return response === 1
}

/** Walks through the folders until something is chosen. */
async function chooseFiles(
  window: BrowserWindow | undefined,
  defaultPath = '',
  filters: Electron.FileFilter[] = [],
  options: Omit<Files['options'], 'folder' | 'entries'>,
) {
  if (!window) return []
  // A relative path starts at the home folder, and an empty one is the home folder itself.
  const start = resolve(homedir(), defaultPath)
  // For `/home/a/notes.txt` the walk begins in `/home/a`, whether or not the file exists.
  let folder = (await isFolder(start)) ? start : dirname(start)
  for (;;) {
    const entries = await entriesOf(folder, options.folders, filters)
    const answer = await window.webContents.conversation.draw('files', { ...options, folder, entries }).result
    if (!answer) return []
    // An answer without names chooses the folder that is being shown.
    if ('names' in answer) return answer.names.length ? answer.names.map((name) => join(folder, name)) : [folder]
    const next = resolve(answer.folder)
    // If the folder can't be entered, the next round reads and draws the current one again.
    if (await isFolder(next)) folder = next
  }
}

const isFolder = (path: string) =>
  stat(path).then(
    (found) => found.isDirectory(),
    () => false,
  )

async function entriesOf(folder: string, onlyFolders: boolean, filters: Electron.FileFilter[]) {
  // The extensions of all filters count together, in lower case on both sides, so `A.PNG` fits
  // `png`.
  const wanted = filters.flatMap(({ extensions }) => extensions.map((extension) => extension.toLowerCase()))
  const fits = (name: string) =>
    !wanted.length || wanted.includes('*') || wanted.includes(extname(name).slice(1).toLowerCase())
  // A folder that can't be read is shown as empty, which leaves the user able to walk elsewhere.
  const found = await readdir(folder, { withFileTypes: true }).catch(() => [])
  return found
    .filter((entry) => !entry.name.startsWith('.') && (entry.isDirectory() || (!onlyFolders && fits(entry.name))))
    .map((entry) => ({ name: entry.name, isFolder: entry.isDirectory() }))
    .sort((a, b) => Number(b.isFolder) - Number(a.isFolder) || a.name.localeCompare(b.name))
}
