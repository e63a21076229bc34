import { computed, ref } from 'vue'

/** Megabits per second that a streamed picture needs. */
const enough = 5
/** Bytes that are downloaded to see how fast the line is. */
const probe = 20 * 1024 * 1024

/** As last measured; the line is the same in the next dialog. */
const speed = ref(10)
const running = ref(false)

/** How fast this computer downloads, in megabits per second. */
async function measureDownloadSpeed() {
  const began = performance.now()
  const answer = await fetch(`${window.desktop.endpoints.streaming.speedTest}/__down?bytes=${probe}`, {
    cache: 'no-store',
  })
  const { byteLength } = await answer.arrayBuffer()
  if (!answer.ok || byteLength < probe) throw new Error(`Only ${byteLength} bytes arrived`)
  const seconds = (performance.now() - began) / 1000
  const measured = Math.round(((probe * 8) / 1_000_000 / seconds) * 100) / 100
  console.info('下载速度:', measured)
  return measured
}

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
