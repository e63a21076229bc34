import { openDialog } from '@/components/dialogs/openDialog'
import { bus } from '@/core/bus'

/** For the frame of a window: lets its screens have the current project changed, or goods put into another one. */
export function useProjectPicker() {
  bus.on('showMoreProject', async (sku) => {
    const { default: ProjectPicker } = await import('@/app/menus/ProjectPicker.vue')
    await openDialog(ProjectPicker, { sku })
  })
}
