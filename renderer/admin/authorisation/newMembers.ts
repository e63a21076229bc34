import { checkPhone } from '@/services/storeGoodsApi'

/** Somebody who is to become a member of the platform, and what is wrong with what was typed about them. */
export interface NewMember {
  name: string
  phone: string
  nameTips?: string
  phoneTips?: string
  /** The phone that the services found to be free: it counts for no other. */
  free?: string
}

export const isCounted = ({ name, phone }: NewMember) => Boolean(name.trim() && phone.trim())

export function checkName(member: NewMember) {
  member.nameTips = member.name.trim() ? '' : '请输入姓名'
}

/** Looks at a phone as it was typed, and has the services look, too. An answer is dropped when another one stands there. */
export async function lookAtPhone(member: NewMember, members: NewMember[]) {
  const { phone } = member
  member.phoneTips = complaint(member, members)
  if (member.phoneTips || member.free === phone) return
  const answer = await checkPhone({ identityType: 'INDIVIDUAL_MEMBER', phone }).catch(() => undefined)
  if (member.phone !== phone || !answer) return
  if (answer.message === '此手机号码已被占用') member.phoneTips = '该账号已存在，请更换账号'
  else member.free = phone
}

function complaint(member: NewMember, members: NewMember[]) {
  const { phone } = member
  if (!phone) return '请输入手机号'
  if (members.some((other) => other !== member && other.phone === phone)) return '手机号重复'
  return /^\d{11}$/.test(phone) ? '' : '请输入正确的手机号'
}

/** Whether all of them can be signed up. What wasn't answered before is asked once more. */
export async function areReady(members: NewMember[]) {
  for (const member of members) checkName(member)
  await Promise.all(members.map((member) => lookAtPhone(member, members)))
  return members.every(({ nameTips, phoneTips, free, phone }) => !nameTips && !phoneTips && free === phone)
}
