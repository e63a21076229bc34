import { ref } from 'vue'
import { onCloudChannelMessage, postCloudChannelMessage } from '@/core/cloudChannel'
import { ask } from '@/core/desktop'
import { ask as askUser, toast } from '@/core/prompts'

const running = '检测到您正在云浏览其他项目，是否关闭正在运行的项目并云浏览新的项目?'

/**
 * There is one cloud window. The function that this gives runs a launch at once where none is open; else when the user
 * has agreed that it closes and it has.
 */
export function useCloudWindow() {
  let waiting: (() => unknown) | undefined
  onCloudChannelMessage(({ data }) => {
    // The old window has said good-bye, and still has to go.
    if (typeof data === 'object' && data.type === 'close-yun-win-callback') setTimeout(() => waiting?.(), 500)
  })

  return async function launch(start: () => unknown) {
    if (!(await ask('check-yun-win'))) {
      await start()
      return
    }
    waiting = () => launch(start)
    if (await askUser(running)) postCloudChannelMessage('close-yun-win')
    else toast('info', '关闭失败')
  }
}

/** Pixels of the display that a rented computer will fill. */
export function useScreenSize() {
  const size = ref({ width: 1920, height: 1080 })
  void ask('get-screen-resolution').then(({ physical }) => (size.value = physical))
  return size
}

export const addressOf = (route: string, values: Record<string, string | number | undefined>) =>
  `${route}?${new URLSearchParams(Object.entries(values).map(([name, value]) => [name, String(value ?? '')]))}`
