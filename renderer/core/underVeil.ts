import { ElLoading } from 'element-plus'

/** Locks the whole window under a dark veil, which says what is being done, until it is. */
export async function underVeil<T>(text: string, work: () => Promise<T>) {
  // The button that was pressed still has the focus: Enter would press it again beneath the veil.
  const ignore = (event: Event) => {
    event.preventDefault()
    event.stopImmediatePropagation()
  }
  window.addEventListener('keydown', ignore, { capture: true })
  const veil = ElLoading.service({ lock: true, text, background: 'rgb(0 0 0 / 70%)', customClass: 'dark-veil' })
  try {
    return await work()
  } finally {
    veil.close()
    window.removeEventListener('keydown', ignore, { capture: true })
  }
}
