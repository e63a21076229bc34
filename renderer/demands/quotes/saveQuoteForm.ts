import type { useForm } from '@/core/forms/useForm'
import type { UploadEntry } from '@/core/forms/useUploadList'
import { toast } from '@/core/prompts'
import type { Typed } from './typed'

interface Offer {
  pictures: UploadEntry[]
  suggestPrice: Typed
  supplyDay: Typed
}
type OfferForm = Pick<ReturnType<typeof useForm<object, unknown>>, 'kit' | 'state' | 'submit'> & { fields: Offer }

/** Empty and 0 as stored are no price; a typed 0 is one. */
function missingIn({ supplyDay, pictures, suggestPrice }: Offer) {
  if ((supplyDay ?? '') === '') return '请输入自定义天数'
  if (!pictures.length) return '请上传图片'
  if (!suggestPrice) return '请输入零售价'
  return undefined
}

/** Saves what a supplier offers. Wrong fields are marked in their places; what is missing besides is told. */
export async function saveQuoteForm(form: OfferForm, tooCheap?: () => string | undefined) {
  if (form.state !== 'ready') return undefined
  const isValid = await form.kit?.validate().catch(() => false)
  const missing = missingIn(form.fields)
  const refusal = tooCheap?.()
  if (missing) toast('warning', missing)
  else if (refusal) toast('error', refusal)
  else if (isValid) return form.submit()
  return undefined
}
