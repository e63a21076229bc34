import { onScopeDispose, ref } from 'vue'
import { postCloudChannelMessage } from '@/core/desktop/cloudChannel'
import { askDesktop } from '@/core/desktop/desktop'
import { ask, toast } from '@/core/prompts'

const running = '检测到您正在云浏览其他项目，是否关闭正在运行的项目并云浏览新的项目?'
/** How long the old window may take to give its computer back, and how often it is looked for. */
const patience = 15_000
const pace = 500

/**
 * There is one cloud window. Runs a launch at once where none is open; else when the user agrees that it closes, and it
 * has. Nothing is launched any more once `ended`.
 */
export async function launchCloudWindow(start: () => unknown, ended?: AbortSignal) {
  const isOpen = () => askDesktop('check-yun-win')
  const mayOpen = !(await isOpen()) || ((await ask(running)) && (await closed(isOpen)))
  if (ended?.aborted) return
  if (mayOpen) await start()
  else toast('info', '关闭失败')
}

/** Whoever shows the old window's bill hears the channel, so that its end is seen by its absence. */
async function closed(isOpen: () => Promise<boolean>) {
  postCloudChannelMessage('close-yun-win')
  for (let waited = 0; waited < patience; waited += pace) {
    if (!(await isOpen())) return true
    await new Promise((next) => setTimeout(next, pace))
  }
  return false
}

/** Ends with the calling dialog, whose frame tells when it closes: it takes a moment to fade. */
export function useDialogEnd() {
  const end = new AbortController()
  onScopeDispose(() => end.abort())
  return { ended: end.signal, end: () => end.abort() }
}

/** Pixels of the display that a rented computer will fill. */
export function useScreenSize() {
  const size = ref({ width: 1920, height: 1080 })
  void askDesktop('get-screen-resolution').then(({ physical }) => (size.value = physical))
  return size
}

export const addressOf = (route: string, values: Record<string, string | number | undefined>) =>
  `${route}?${new URLSearchParams(Object.entries(values).map(([name, value]) => [name, String(value ?? '')]))}`
