import type { ChildDemand } from '#contract/records/demand'
import { toast } from '@/core/prompts'
import { sameId } from '@/core/values/ids'
import { useAccount } from '@/session/account'

/** Whoever can't answer a demand learns why before they fill in a form. */
export function mayQuote({ enquiryStatus, createLxuUid }: ChildDemand) {
  const isOwn = sameId(createLxuUid, useAccount().role?.lxuUid)
  if (isOwn) toast('warning', '不能给自己发布的需求报价')
  else if (enquiryStatus === 2) toast('warning', '询价已结束，不能再报价')
  return !isOwn && enquiryStatus !== 2
}
