import { BrowserWindow, dialog, type WebContents } from 'electron'

const question = {
  type: 'question' as const,
  message: '离开此网站？',
  detail: '系统可能不会保存您所做的更改。',
  buttons: ['离开', '取消'],
  defaultId: 1,
  cancelId: 1,
  noLink: true,
}

/** Some sites ask before they are left. The runtime asks nobody for them: it lets them stay, and says nothing. */
export function askBeforeLeaving(page: WebContents) {
  const window = BrowserWindow.fromWebContents(page)!
  let closes = false
  let isAsked = false
  window.on('close', () => (closes = true))
  page.on('will-prevent-unload', async (event) => {
    if (!closes) {
      // It wants to go on to another page, and can only now: the whole program waits for the answer.
      if (dialog.showMessageBoxSync(window, question) === 0) event.preventDefault()
      return
    }
    closes = false
    if (isAsked) return
    isAsked = true
    const { response } = await dialog.showMessageBox(window, question)
    isAsked = false
    if (response === 0) window.destroy()
  })
}
