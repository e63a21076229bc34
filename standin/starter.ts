/** Calls back once the process that started this one is gone, also when it was killed and could tell nobody. */
export function onceStarterIsGone(end: () => void) {
  const starter = process.ppid
  const looking = setInterval(() => {
    if (process.ppid === starter) return
    clearInterval(looking)
    end()
  }, 1000)
  looking.unref()
}
