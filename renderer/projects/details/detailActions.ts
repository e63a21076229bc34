/*
 * Decides which buttons an opened project gets and how they are labelled. Projects of others and
 * those made for others are settled by early returns; only the rest are judged by their status.
 */
import type { Project } from '#contract/records/project'
import type { DetailsData } from '../detailsData'

export type DetailAction = 'publish' | 'deliver' | 'edit' | 'remove' | 'copy' | 'close'

export const actionNames: Record<DetailAction, string> = {
  publish: '发布',
  deliver: '交付',
  edit: '编辑',
  remove: '删除',
  copy: '复制',
  close: '申请结案',
}

type Opened = Pick<DetailsData, 'project_type' | 'small'> & { delivery: boolean }

/** What the user may do with an opened project, in the order of the buttons. Everybody may go back. */
export function detailActions(
  { status, deliveryStatus }: Pick<Project, 'status' | 'deliveryStatus'>,
  { project_type, small, delivery }: Opened,
): DetailAction[] {
  const waits = deliveryStatus === 0
  if (project_type !== 1) return small ? [] : ['edit']
  if (delivery) return waits ? ['deliver', 'edit'] : ['edit', 'remove', 'copy', 'close']
  // The order of these keys is the order of the buttons. Status 1 with a delivery that waits
  // leaves edit, copy and close.
  const shown: Partial<Record<DetailAction, boolean>> = {
    publish: status !== 1 && status !== 2,
    edit: status !== 2,
    remove: !waits,
    copy: status !== 0,
    close: status === 1,
  }
  return (Object.keys(shown) as DetailAction[]).filter((action) => shown[action])
}
