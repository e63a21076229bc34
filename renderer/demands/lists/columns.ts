import type { ChildDemandEntry } from '#contract/records/demand'
import type { Column } from '@/components/lists/columns'

// All of them stand side by side in a window of 1366 pixels, a time on one line.
export const firstColumns: Column<ChildDemandEntry>[] = [
  { type: 'index', label: '序号', width: 80 },
  { slot: 'demand', label: '需求信息', minWidth: 236, align: 'left' },
  { slot: 'source', label: '需求来源', minWidth: 214, align: 'left' },
]
export const pictureColumn: Column<ChildDemandEntry> = {
  slot: 'pictures',
  label: '需求图片',
  minWidth: 214,
  align: 'left',
}
export const projectColumn: Column<ChildDemandEntry> = {
  slot: 'project',
  label: '相关项目',
  minWidth: 216,
  align: 'left',
}
export const actionColumn: Column<ChildDemandEntry> = { slot: 'actions', label: '操作', width: 100, fixed: 'right' }
