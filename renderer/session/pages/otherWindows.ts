import { watch } from 'vue'

/** What would go with a window: something typed, or a rented computer that runs in it. */
type Loss = 'typed' | 'rented'

const questions: Record<Loss, string> = {
  typed: '确认放弃其他窗口中填写的内容吗?',
  rented: '确认关闭正在运行的云电脑吗?',
}

/**
 * A window tells the main one by a lock, which it holds for as long as there is something to lose. Locks are seen without
 * an answer, which a window that hangs or still loads couldn't give, and they go with their window.
 */
export const tellLoss = (loss: Loss, isThere: () => boolean) =>
  watch(
    isThere,
    (isThere, _, onCleanup) => {
      if (!isThere) return
      const over = new Promise<void>((end) => onCleanup(end))
      void navigator.locks.request(loss, { mode: 'shared' }, () => over)
    },
    { immediate: true },
  )

/** What the user is to be asked before the other windows close. */
export async function lossElsewhere(losses: Loss[] = ['typed', 'rented']) {
  const { held = [] } = await navigator.locks.query()
  return losses.filter((loss) => held.some(({ name }) => name === loss)).map((loss) => questions[loss])
}
