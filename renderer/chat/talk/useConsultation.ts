import { type Ref, shallowRef } from 'vue'
import { getGroupSpecMesg } from '@/services/accountImApi'
import { isSame, type Talk } from './talk'

/** What a customer asks about: a product, a note or a service, and what they have ordered. */
export interface Consulted {
  productId?: number
  noteId?: number
  serviceMarketId?: number
  orderIdList?: string[]
  /** The customer. */
  lxuUid?: number
}

/** Finds what the open group was made for. */
export function useConsultation(talk: Ref<Talk | undefined>) {
  const consulted = shallowRef<Consulted>({})

  /** False when the services refused to tell. */
  async function look() {
    const opened = talk.value
    consulted.value = {}
    if (opened?.conversationType !== 3) return false
    const answer = await getGroupSpecMesg(opened.targetId).catch(() => undefined)
    if (!answer || !isSame(opened, talk.value)) return false
    const found = answer.result
    if (!found) return true
    const { commonProductIdList, distributeProductIdList, wholesaleProductIdList, nodeIdList, idList } = found
    const productId = commonProductIdList?.[0] ?? distributeProductIdList?.[0] ?? wholesaleProductIdList?.[0]
    const noteId = productId ? undefined : nodeIdList?.[0]
    const serviceMarketId = productId || noteId ? undefined : idList?.[0]
    const orderIdList = found.orderIdList ?? []
    consulted.value = { productId, noteId, serviceMarketId, orderIdList, lxuUid: found.inquirerLxuUid }
    return true
  }

  return { consulted, look }
}
