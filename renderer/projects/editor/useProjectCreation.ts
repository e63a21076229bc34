import { onMounted } from 'vue'
import { openDialog } from '@/components/dialogs/openDialog'
import { useCompanion } from '@/session/companion'
import { useHandover } from '@/session/pages/handover'
import { markOpening } from '@/session/pages/markWish'
import { router } from '@/session/pages/router'
import CreateProject from './CreateProject.vue'
import type { CopiedShowFlat } from './projectForm'

/**
 * Creates a project on a screen that lists them. A show flat that was handed over opens the dialog by itself. `made` is
 * told what came of it.
 */
export function useProjectCreation(made: (as: 'create' | 'draft') => void, allowed = async () => true) {
  const { currentRoute } = router
  const handover = useHandover()
  const companion = useCompanion()
  const isHandedOver = () => currentRoute.value.query.download === '1'

  async function create() {
    const mayOpen = markOpening()
    if (!(await allowed()) || !mayOpen()) return
    const showFlat = isHandedOver() ? (handover.itemInfo as CopiedShowFlat | undefined) : undefined
    if (isHandedOver()) await router.replace({ query: {} })
    const answer = await openDialog(CreateProject, { showFlat })
    // The flat's version of the companion client was for this project only.
    if (showFlat) companion.setVnVersion(companion.vnNewVersion)
    if (answer === 'create' || answer === 'draft') made(answer)
  }

  onMounted(() => isHandedOver() && create())
  return create
}
