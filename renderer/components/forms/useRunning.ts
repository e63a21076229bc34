import { ref } from 'vue'

/** One run at a time: pressed again meanwhile, nothing happens. */
export function useRunning(act: () => Promise<unknown>) {
  const running = ref(false)
  async function run() {
    if (running.value) return
    running.value = true
    try {
      await act()
    } finally {
      running.value = false
    }
  }
  return { running, run }
}
