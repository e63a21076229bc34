import { ref } from 'vue'
import { onCloudChannelMessage, postCloudChannelMessage } from '@/core/cloudChannel'
import { ask } from '@/core/desktop'
import { ask as askUser, toast } from '@/core/prompts'

const running = '检测到您正在云浏览其他项目，是否关闭正在运行的项目并云浏览新的项目?'

/** There is one cloud window. Runs a launch at once where none is open; else when the user agrees that it closes, and it has. */
export async function launchCloudWindow(start: () => unknown) {
  const mayOpen = !(await ask('check-yun-win')) || (await askUser(running))
  if (!mayOpen) toast('info', '关闭失败')
  // It may have gone while the question stood.
  else if (await ask('check-yun-win')) {
    await closeCloudWindow()
    await launchCloudWindow(start)
  } else await start()
}

/** Until then, whoever shows the old window's bill hears the channel. */
const closeCloudWindow = () =>
  new Promise<void>((closed) => {
    onCloudChannelMessage(({ data }) => {
      // The old window has said good-bye, and still has to go.
      if (typeof data === 'object' && data.type === 'close-yun-win-callback') setTimeout(closed, 500)
    })
    postCloudChannelMessage('close-yun-win')
  })

/** Pixels of the display that a rented computer will fill. */
export function useScreenSize() {
  const size = ref({ width: 1920, height: 1080 })
  void ask('get-screen-resolution').then(({ physical }) => (size.value = physical))
  return size
}

export const addressOf = (route: string, values: Record<string, string | number | undefined>) =>
  `${route}?${new URLSearchParams(Object.entries(values).map(([name, value]) => [name, String(value ?? '')]))}`
