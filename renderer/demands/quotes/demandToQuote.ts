import type { ChildDemand } from '#contract/records/demand'
import { makeStale } from '@/core/answers'
import { orTell } from '@/core/forms/act'
import { toast } from '@/core/prompts'
import { payload } from '@/core/request'
import { sameId } from '@/core/values/ids'
import { demandRelGetDetail } from '@/services/demandApi'
import { useAccount } from '@/session/account'
import { markOpening } from '@/session/pages/markWish'

/**
 * A demand as it is now, if the user may quote for it: it may have ended since it was shown. Whoever can't learns why before
 * they fill in a form.
 */
export async function demandToQuote(parentDemandId: number, childDemandId: number) {
  const mayOpen = markOpening()
  const asked = { parentDemandId, childDemandIds: [childDemandId], isQueryChildDemand: true }
  const demand = await orTell(payload(demandRelGetDetail(asked)))
  const child = demand?.childDemandList?.[0]
  if (!child || !mayOpen()) return undefined
  if (mayQuote(child)) return demand
  void makeStale(demandRelGetDetail)
  return undefined
}

function mayQuote({ enquiryStatus, createLxuUid }: ChildDemand) {
  const isOwn = sameId(createLxuUid, useAccount().role?.lxuUid)
  if (isOwn) toast('warning', '不能给自己发布的需求报价')
  else if (enquiryStatus === 2) toast('warning', '询价已结束，不能再报价')
  return !isOwn && enquiryStatus !== 2
}
