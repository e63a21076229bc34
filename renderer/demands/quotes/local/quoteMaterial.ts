import type { ProjectMaterial } from '#contract/records/demand'
import { openDialog } from '@/components/dialogs/openDialog'
import LocalEditPrice from './LocalEditPrice.vue'

/** Has a supplier nearby quote for one material of a demand. */
export const quoteMaterial = ({ id, childDemandMaterialsRel }: ProjectMaterial, parentDemandId: number) =>
  openDialog(LocalEditPrice, { productId: id, materialId: id, parentDemandId, childDemandMaterialsRel, isAdd: true })
