/*
 * Checks the way of a quote between its form and the store: typed fields become the body of a new
 * or corrected quote, and stored quotes or recommended products become fields again. Days of
 * validity turn into a date and back, so the clock stands still in each test. `fields` feeds the
 * new quote, `quotation` the correction and the list.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { FindQuotation, RecommendedQuote } from '#contract/records/sourcing'
import { changedQuote, newQuote } from './quoteBody'
import { blankQuote, fieldsOfQuote, fieldsOfRecommendation } from './quoteFields'
import { submittedQuote } from './submittedQuote'

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-03-01T08:00:00') }))
afterEach(() => void vi.useRealTimers())

const fields = {
  ...blankQuote,
  images: [{ url: 'a.png' }, { url: 'b.png' }],
  title: '藤编落地灯',
  brand: 7,
  spec: '45*160',
  cost: '100',
  price: '180.5',
  supplyDay: '20',
  validity: 45,
  freight: '5',
  installFee: '0',
  remark: '含灯泡',
  attachments: [{ url: 'c.png' }, { url: 'd.png' }],
}

test('a new quote has what was typed where the store looks for it', () => {
  // The one typed price fills all three price fields.
  const price = { cost: '100', price: '180.5', otPrice: '180.5', suggestPrice: '180.5' }
  // 45 days from the frozen 1 March 08:00 end on 15 April at the same hour.
  expect(newQuote(fields, 501, { cateId: '1069', commission: '10' })).toMatchObject({
    image: 'a.png',
    sliderImages: ['a.png', 'b.png'],
    sliderImage: '["a.png","b.png"]',
    storeName: '藤编落地灯',
    keyword: '藤编落地灯',
    brandAddPoint: '10',
    cateIds: ['1069'],
    cateId: '1069',
    supplierBrandId: 7,
    findInquiryId: 501,
    attrValue: [{ ...price, attrValue: '{"规格":"45*160"}' }],
    attr: [{ attrName: '规格', attrValues: '45*160' }],
    validityTime: '2026-04-15 08:00:00',
    storeProductExtend: {
      freightAmount: '5',
      installAmount: '0',
      remark: '含灯泡',
      attachmentUrl: 'c.png,d.png',
      supplyDay: '20',
    },
  })
})

/**
 * Its `sliderImage` isn't a list, and freight and supply days are missing, so the tests below also
 * cover what takes their place.
 */
const quotation: FindQuotation = {
  id: 1001,
  requirementNo: 'XQ1',
  supplierName: '木语家居',
  supplierOrgId: 4,
  storeProductId: 91001,
  storeProductName: '灯',
  quantity: 2,
  createTime: '2026-02-01 10:00:00',
  validityTime: '2026-03-17 20:00:00',
  isDelivered: false,
  productDetail: {
    id: 91001,
    storeName: '落地灯',
    image: 'a.png',
    sliderImage: 'no list',
    supplierBrandId: 7,
    brandAddPoint: 12,
    attrValue: [{ attrValue: '{"颜色":"米白","尺寸":"大"}', cost: 12.5, price: 20, stock: 9 }],
    storeProductExtend: { installAmount: 3, attachmentUrl: 'c.png' },
  },
}

test('a corrected quote keeps what its form does not show, and holds as long as it did', () => {
  const stored = fieldsOfQuote(quotation)
  // From 1 February 10:00 to 17 March 20:00 are 44 days and ten hours, read as 44. The values of
  // both specs are joined into one text.
  expect(stored).toMatchObject({ spec: '米白 大', validity: 44, supplyDay: '', images: [{ uid: -1, url: 'a.png' }] })
  // The end is counted from `createTime`, not from today: 1 February 10:00 plus 44 days. A typed 0
  // for the supply days is kept.
  expect(changedQuote({ ...stored, price: '30', supplyDay: 0 }, quotation)).toMatchObject({
    id: 91001,
    findQuotationId: 1001,
    brandAddPoint: 12,
    attrValue: [{ stock: 9, cost: 12.5, price: '30', otPrice: '30', attrValue: '{"规格":"米白 大"}' }],
    storeProductExtend: { installAmount: 3, supplyDay: 0, attachmentUrl: 'c.png' },
    validityTime: '2026-03-17 10:00:00',
  })
})

test('the list of quotes counts freight and installation for each piece', () => {
  const shown = { cost: 12.5, freight: '0.00', installFee: 3, spec: '米白 大', images: ['a.png'] }
  // The income counts the cost, not the price: (12.5 + 0 + 3) * 2 = 31. Without a quantity it is
  // that of one piece.
  expect(submittedQuote(quotation)).toMatchObject({ ...shown, quantity: 2, totalIncome: '31.00' })
  expect(submittedQuote({ ...quotation, quantity: undefined })).toMatchObject({ quantity: '', totalIncome: '15.50' })
})

const created = '2026-02-01 00:00:00'
// 44 days, 14 hours and 24 minutes are 44.6 days and give 45. Without `createTime`, `validityTime`
// is itself taken as the number of days; with nothing known it is 30.
test.each<[string, Partial<RecommendedQuote>, (number | string)[]]>([
  ['usual days', { supplyDay: '45', validityTime: '2026-03-17 14:24:00', createTime: created }, [45, 45]],
  ['other days', { supplyDay: 20, validityTime: '2026-02-11 00:00:00', createTime: created }, [20, 10]],
  ['a number of days without a beginning', { supplyDay: '', validityTime: '60' }, [0, '60']],
  ['nothing known', {}, ['', '30']],
])('days of a recommended product: %s', (_, known, [supplyDay, validity]) => {
  expect(fieldsOfRecommendation({ id: 1, storeName: '灯', ...known })).toMatchObject({ supplyDay, validity })
})
