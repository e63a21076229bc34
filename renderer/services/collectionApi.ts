import type { Rows } from '#contract/records/rows'
import type { NoteOrProduct } from '#contract/records/note'
import { service } from '@/core/operation'

const front = service('city_list', 'login')

/** Products or notes that a user has collected. */
export const userProductAndNode = front.get<Rows<NoteOrProduct>>('/api/front/collect/userProductAndNode')
