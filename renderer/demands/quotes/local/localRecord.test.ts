// @vitest-environment jsdom
import { beforeEach, expect, test } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { kindOf } from './kinds'
import { blankFields, fieldsOf } from './localFields'
import { localRecord } from './localRecord'

beforeEach(() => {
  window.desktop = { endpoints: { is_test: '0' } } as unknown as DesktopBridge
})

const material = { id: 3, projectId: 1, productName: '定制衣柜' }
const fields = {
  ...blankFields,
  pictures: [{ url: '/柜.png' }],
  supplierId: 8,
  brand: { id: 9, brandName: '云集' },
  suggestPrice: '980.5',
  quoteNumber: '30',
}

test('a quote nearby has all that the store wants, and nothing that could be mistaken for more', () => {
  const record = localRecord({ ...fields, attr: "5'柜\\门" }, { material, kind: kindOf('LOCAL_CUSTOM'), lineId: 12 })
  expect(record).toEqual({
    id: null,
    storeName: '定制衣柜',
    storeInfo: '定制衣柜',
    keyword: '定制衣柜',
    content: '定制衣柜',
    image: '/柜.png',
    sliderImage: '["/柜.png"]',
    buyType: 4,
    unitName: '件',
    unitValue: 1,
    supplierId: 8,
    supplierBrandId: 9,
    specType: false,
    cateId: '1686',
    isSub: false,
    tempId: 13,
    productTemplateId: 12,
    childMaterialsRelId: 12,
    platformAddPoint: 0,
    brandAddPoint: 0,
    localAddPoint: 0,
    smallAddPoint: 0,
    attr: [{ id: null, attrName: '规格', attrValues: "5'柜\\门" }],
    attrValue: [
      {
        id: null,
        price: '980.5',
        otPrice: '',
        stock: 9999,
        image: '/柜.png',
        suggestPrice: '980.5',
        intervalPriceStart: '980.5',
        intervalPriceEnd: '980.5',
        cost: 0.1,
        weight: 0,
        volume: 1,
        brokerage: 0,
        brokerageTwo: 0,
        attrValue: String.raw`{'规格':'5\'柜\\门'}`,
      },
    ],
    storeProductExtend: {
      id: null,
      length: '',
      width: '',
      height: '',
      materials: '',
      freightAmount: '',
      installAmount: '',
      installExplain: '',
      settleStage: '',
      remark: '',
      quoteNumber: '30',
      supplyDay: 0,
      customType: 1,
    },
  })
})

test('services are made to order, and a changed quote keeps its ids and its brand', () => {
  const service = localRecord(fields, { material, kind: kindOf('LOCAL_DESIGNE'), lineId: 12 })
  expect(service).toMatchObject({ cateId: 1684, storeProductExtend: { customType: 2 }, attr: [{ attrValues: 'sku' }] })

  const known = {
    id: 80_001,
    storeName: '柜',
    image: '/旧.png',
    supplierBrandId: 9,
    attr: [{ id: 4, attrValues: '两门' }],
    attrValue: [{ id: 5, suk: '两门', suggestPrice: 900 }],
    storeProductExtend: { id: 6, supplyDay: 90 },
  }
  const changed = localRecord(fieldsOf(known), { material, kind: kindOf('LOCAL_CUSTOM'), lineId: 0 }, known)
  expect(changed).toMatchObject({
    id: 80_001,
    supplierBrandId: 9,
    childMaterialsRelId: 0,
    attr: [{ id: 4, attrValues: '两门' }],
    attrValue: [{ id: 5, price: 900 }],
    storeProductExtend: { id: 6, supplyDay: 90 },
  })
})
