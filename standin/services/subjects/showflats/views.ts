/*
 * Shows a stored flat with its derived fields laid over it; these win where names meet.
 */
import type { ShowFlatProject } from '#contract/records/project'
import type { World } from '../../world'
import { derived } from '../projects/views'
import type { ShowFlatRecord } from './records'

export const showFlatView = (world: World, record: ShowFlatRecord, list = ''): ShowFlatProject => ({
  ...record,
  ...derived(world, record, list),
})
