/*
 * Ties messaging to the life of a component: it listens and connects once mounted, and stops
 * listening when the scope ends.
 */
import { onMounted, onScopeDispose } from 'vue'
import { invalidToken, messaging, MessagingFailure } from '@/core/messaging'
import { toast } from '@/core/prompts'
import { storage } from '@/core/storage'
import { router } from '@/session/router'

const group = 3

/** Connects the user to messaging, and tells of each delivery that begins with a group's message. */
export function useGroupMessages(arrived: () => void) {
  let stop: (() => void) | undefined
  let left = false
  onScopeDispose(() => {
    left = true
    stop?.()
  })

  async function connect() {
    // Listening starts before connecting, so the first deliveries find their listener.
    stop = await messaging.listen(([first]) => {
      if (!left && first?.conversationType === group) arrived()
    })
    // The scope may have ended during the wait, when there was no `stop` to call yet.
    if (left) stop()
    await messaging.connect(storage.text('rongCloudToken'))
  }

  onMounted(() =>
    connect().catch((failure) => {
      console.error(failure)
      // Only an invalid token leads to the login page; other failures are just logged.
      if (!(failure instanceof MessagingFailure) || failure.code !== invalidToken) return
      toast('warning', 'token无效，请重新登录')
      void router.push('/login')
    }),
  )
}
