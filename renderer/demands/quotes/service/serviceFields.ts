import type { QuotedProduct } from '#contract/records/quote'
import { fileNameIn } from '@/core/values/format'
import type { UploadEntry } from '@/core/forms/useUploadList'
import { listOf } from '@/core/values/lists'
import { ownPrice } from '../ownPrice'
import type { Typed } from '../typed'

/** What a provider says of its quote for a service. */
interface ServiceFields {
  pictures: UploadEntry[]
  suggestPrice: Typed
  otPrice: Typed
  unitName?: string
  supplyDay: Typed
  quoteNumber: Typed
  remark?: string
  attachments: UploadEntry[]
}

export const blankFields: ServiceFields = {
  pictures: [],
  suggestPrice: undefined,
  otPrice: '',
  unitName: '件',
  supplyDay: 0,
  quoteNumber: '',
  remark: undefined,
  attachments: [],
}

/** A new quote begins with the prices and the picture of the service as it is offered to all. */
export function offeredFields({ image, attrValue: [entry] = [], unitName = '' }: QuotedProduct) {
  const { suggestPrice, otPrice } = entry ?? {}
  return { suggestPrice, otPrice, unitName, pictures: image ? [{ url: image }] : [] }
}

export function fieldsOf(quote: QuotedProduct): ServiceFields {
  const { supplyDay, quoteNumber = '', remark, attachmentUrl } = quote.storeProductExtend ?? {}
  const addresses = listOf(attachmentUrl)
  const attachments = addresses.map((url) => ({ url, name: fileNameIn(url) }))
  const terms = { suggestPrice: ownPrice(quote), supplyDay, quoteNumber, remark, attachments }
  return { ...blankFields, ...offeredFields(quote), ...terms }
}

/** The product that a quote begins with, or the quote as it is by now, with what the provider says. */
export function withFields(product: QuotedProduct, fields: ServiceFields) {
  const { pictures, suggestPrice, otPrice, unitName, attachments, ...terms } = fields
  const attachmentUrl = attachments.map(({ url }) => url).join()
  return {
    ...product,
    buyType: 7,
    image: pictures[0]?.url,
    unitName,
    storeProductExtend: { ...product.storeProductExtend, ...terms, attachmentUrl },
    attrValue: [{ ...product.attrValue?.[0], price: suggestPrice, otPrice, suggestPrice }],
  }
}
