import { storage } from '@/core/storage'
import { getDictItems } from '@/services/dictApi'

/** Pictures that screens show where a record has none. */
export async function keepDefaultImages() {
  const answer = await getDictItems('FRONT_DEFAUL').catch(() => undefined)
  if (answer?.data) storage.setRecord('default_img', answer.data)
}
