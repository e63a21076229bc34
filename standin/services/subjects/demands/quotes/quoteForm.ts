/*
 * Checks a quote sent by an editor and sorts it into the parts that the quote code works with. The
 * transform lifts out the id, type and line, takes the first price entry and the terms, and leaves
 * the rest in own.
 */
import * as v from 'valibot'
import { id, none, number, text } from '../../../http/shapes'

const money = none(v.pipe(number, v.minValue(0)))
/**
 * Each point may reach 100 by itself; their sum isn't looked at here.
 */
const points = none(v.pipe(number, v.minValue(0), v.maxValue(100)))
const days = none(v.pipe(id, v.minValue(0)))
const words = (length: number) => none(v.pipe(text, v.maxLength(length)))

const extension = v.object({
  length: money,
  width: money,
  height: money,
  materials: words(200),
  freightAmount: money,
  installAmount: money,
  installExplain: words(200),
  remark: words(200),
  supplyDay: days,
  customType: none(v.picklist([1, 2])),
  quoteNumber: days,
  settleStage: words(20),
  attachmentUrl: none(text),
})
/**
 * v.object drops keys that aren't listed, so a page may send back a whole record: isShow and
 * supplierUser, for instance, don't get through.
 */
const record = v.object({
  id: none(id),
  buyType: none(id),
  childMaterialsRelId: none(id),
  supplierId: none(id),
  supplierBrandId: v.optional(id),
  storeName: v.optional(text, ''),
  image: v.optional(text, ''),
  sliderImage: v.optional(text),
  unitName: words(5),
  platformAddPoint: points,
  smallAddPoint: points,
  guideAddPoint: points,
  attr: v.optional(v.array(v.object({ attrName: v.optional(text), attrValues: v.optional(text, '') }))),
  attrValue: v.optional(
    v.array(v.object({ cost: money, price: money, suggestPrice: money, otPrice: money, image: v.optional(text) })),
  ),
  storeProductExtend: v.optional(extension),
})

/** A quoted product, as editors send it: whole, or rebuilt from what they show. */
export const quoteForm = v.pipe(
  record,
  v.transform(({ id, buyType, childMaterialsRelId, attrValue, storeProductExtend, ...own }) => ({
    id,
    type: buyType,
    lineId: childMaterialsRelId,
    entry: attrValue?.[0],
    extension: storeProductExtend,
    own,
  })),
)

export type QuoteForm = v.InferOutput<typeof quoteForm>
