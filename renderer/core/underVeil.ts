import { ElLoading } from 'element-plus'

/** Locks the whole window under a dark veil, which says what is being done, until it is. */
export async function underVeil<T>(text: string, work: () => Promise<T>) {
  const veil = ElLoading.service({ lock: true, text, background: 'rgb(0 0 0 / 70%)' })
  try {
    return await work()
  } finally {
    veil.close()
  }
}
