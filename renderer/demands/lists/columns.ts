import type { ChildDemandEntry } from '#contract/records/demand'
import type { Column } from '@/components/lists/columns'

export const firstColumns: Column<ChildDemandEntry>[] = [
  { type: 'index', label: '序号', width: 80 },
  { slot: 'demand', label: '需求信息', minWidth: 230, align: 'left' },
  { slot: 'source', label: '需求来源', minWidth: 230, align: 'left' },
]
/** As many pictures as stand side by side in it. */
export const pictureColumn: Column<ChildDemandEntry> = {
  slot: 'pictures',
  label: '需求图片',
  minWidth: 340,
  align: 'left',
}
export const projectColumn: Column<ChildDemandEntry> = {
  slot: 'project',
  label: '相关项目',
  minWidth: 240,
  align: 'left',
}
export const actionColumn: Column<ChildDemandEntry> = { slot: 'actions', label: '操作', width: 100, fixed: 'right' }
