import type { LoginUser } from '#contract/records/account'
import { speakingAs } from '@/core/request'
import { storage } from '@/core/storage'
import { getDictItems } from '@/services/dictApi'
import { loginHeaders } from '@/services/headers'

/** Pictures that screens show where a record has none. They are everybody's: whatever becomes of the sign-in, they stay. */
export async function keepDefaultImages({ token, lxuUid }: LoginUser) {
  const as = { headers: loginHeaders(token, lxuUid), signal: new AbortController().signal }
  const answer = await speakingAs(as, () => getDictItems('FRONT_DEFAUL')).catch(() => undefined)
  if (answer?.data) storage.setRecord('default_img', answer.data)
}
