import { useHandover } from './handover'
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
  const handover = useHandover()
  const page = router.currentRoute.value
  const item = handover.routeParams
  return () => router.currentRoute.value === page && handover.routeParams === item
}
