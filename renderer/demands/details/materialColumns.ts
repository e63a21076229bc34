import type { ProjectMaterial } from '#contract/records/demand'
import type { Column } from '@/components/lists/columns'

/** What every table of a demand's materials begins with. */
export const materialColumns: Column<ProjectMaterial>[] = [
  { prop: 'space', label: '空间', width: 72 },
  { slot: 'category', label: '品类', width: 90 },
  { slot: 'picture', label: '图片', width: 84 },
  { slot: 'info', label: '基础信息', minWidth: 240, align: 'left' },
]
export const wishColumn: Column<ProjectMaterial> = { slot: 'wish', label: '需求说明', minWidth: 150, align: 'left' }

/** How many shall be bought, or how many the scenes show. */
export const quantityColumn = (field: 'purchaseQuantity' | 'quantity'): Column<ProjectMaterial> => ({
  label: '采购数量',
  width: 100,
  formatter: (material) => `${material[field] || 0}${material.unit ?? ''}`,
})
