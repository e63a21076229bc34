import type { ProjectMaterial } from '#contract/records/demand'
import type { QuotedProduct } from '#contract/records/quote'
import { pick } from '@/core/values/pick'
import type { LocalKind } from './kinds'
import type { LocalFields } from './localFields'

/** What a quote answers. */
export interface Asked {
  material: ProjectMaterial
  kind: LocalKind
  /** The line of the demand; 0 leaves a quote where it is. */
  lineId: number | string
}

/**
 * A local quote as the store takes it, built anew each time. What suppliers aren't asked for has fixed values; of a quote
 * that is changed, only the ids stay.
 */
export function localRecord(fields: LocalFields, { material, kind, lineId }: Asked, known?: QuotedProduct) {
  const { productName = '' } = material
  const { suggestPrice, otPrice, unitName, supplierId, smallAddPoint } = fields
  const terms = pick(fields, [
    ...(['length', 'width', 'height', 'materials', 'freightAmount', 'installAmount', 'installExplain'] as const),
    ...(['settleStage', 'remark', 'quoteNumber', 'supplyDay'] as const),
  ])
  const image = fields.pictures[0]?.url
  const attrValues = fields.attr || 'sku'
  return {
    id: known?.id ?? null,
    storeName: productName,
    storeInfo: productName,
    keyword: productName,
    content: productName,
    image,
    sliderImage: JSON.stringify([image]),
    buyType: known ? known.buyType : 4,
    unitName,
    unitValue: 1,
    supplierId,
    supplierBrandId: fields.brand?.id,
    specType: false,
    cateId: kind.cateId,
    isSub: false,
    tempId: 13,
    productTemplateId: 12,
    childMaterialsRelId: lineId,
    platformAddPoint: 0,
    brandAddPoint: 0,
    localAddPoint: 0,
    smallAddPoint,
    attr: [{ id: known?.attr?.[0]?.id ?? null, attrName: '规格', attrValues }],
    attrValue: [
      {
        id: known?.attrValue?.[0]?.id ?? null,
        price: suggestPrice,
        otPrice,
        stock: 9999,
        image,
        suggestPrice,
        intervalPriceStart: suggestPrice,
        intervalPriceEnd: suggestPrice,
        cost: 0.1,
        weight: 0,
        volume: 1,
        brokerage: 0,
        brokerageTwo: 0,
        // The store reads it like a record in single quotes.
        attrValue: `{'规格':'${attrValues.replace(/[\\']/g, String.raw`\$&`)}'}`,
      },
    ],
    storeProductExtend: {
      id: known?.storeProductExtend?.id ?? null,
      ...terms,
      customType: kind.isService ? 2 : fields.customType,
    },
  }
}
