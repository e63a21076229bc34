import { computed, ref } from 'vue'
import { measureDownloadSpeed } from '@/core/cloudChannel'

/** Megabits per second that a streamed picture needs. */
const enough = 5

/** As last measured; the line is the same in the next dialog. */
const speed = ref(10)
const running = ref(false)

export function useSpeedTest() {
  async function test() {
    if (running.value) return
    running.value = true
    speed.value = await measureDownloadSpeed().catch(() => speed.value)
    running.value = false
  }

  const suffices = computed(() => speed.value >= enough)
  const verdict = computed(() => {
    if (!speed.value) return '暂未测速，请完成测速，测速是为了评估您当前的网络环境是否满足云端打开'
    return suffices.value ? '当前网络环境满足云端打开' : '当前网络环境不满足云端打开'
  })
  const link = computed(() => (running.value ? '测速中...' : speed.value ? '重新测速' : '立即测速'))
  return { test, suffices, verdict, link }
}
