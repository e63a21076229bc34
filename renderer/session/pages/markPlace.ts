import { router } from './router'

/**
 * Marks the page that the user is on, and what it shows. Whoever has left it by the time an answer comes isn't taken
 * elsewhere by that answer:
 *
 *     const isHere = markPage()
 *     const user = await getUser(id)
 *     if (user && isHere()) await openPrivateChat(user)
 */
export function markPage() {
  const page = router.currentRoute.value
  const pressed = document.activeElement
  // Some pages show one of several sections at the same address: what was pressed has gone with its own when something
  // else was pressed since. A row that was merely scrolled away leaves the focus to nothing.
  let isElsewhere = false
  document.addEventListener('focusin', () => (isElsewhere = true), { once: true })
  const isInSight = () => pressed?.isConnected || !isElsewhere
  return () => router.currentRoute.value === page && isInSight()
}
