import type { ManagedService } from '#contract/records/home'

type State = Pick<ManagedService, 'status' | 'hide'>
export const saved: State = { status: 2, hide: 0 }
export const published: State = { status: 4, hide: 1 }

/** What each tab lists: pairs of `status` and `hide`. */
export const tabs = [
  { label: '已发布', value: '4', states: '4-1' },
  { label: '待发布', value: '2', states: '6-2,2-0' },
  { label: '审核中', value: '3', states: '3-0' },
] as const
export type Tab = (typeof tabs)[number]['value']
