import { router } from './router'

/**
 * Marks where the user is: a page, and the section of it that is shown. Whoever has gone elsewhere by the time an answer
 * comes isn't taken away by it:
 *
 *     const isHere = markPlace()
 *     const user = await getUser(id)
 *     if (user && isHere()) await openPrivateChat(user)
 */
export function markPlace() {
  const page = router.currentRoute.value
  const pressed = document.activeElement
  // Some pages show one of several sections at the same address: what was pressed has gone with its own when something
  // else was pressed since. A row that was merely scrolled away leaves the focus to nothing.
  let isElsewhere = false
  document.addEventListener('focusin', () => (isElsewhere = true), { once: true })
  const isInSight = () => pressed?.isConnected || !isElsewhere
  return () => router.currentRoute.value === page && isInSight()
}
