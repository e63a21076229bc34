// @vitest-environment jsdom
import { VueQueryPlugin } from '@tanstack/vue-query'
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { defineComponent, h } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Role } from '#contract/records/account'
import type { QuotedProduct, QuoteType } from '#contract/records/quote'
import { toast } from '@/core/prompts'
import { queryClient } from '@/core/queryClient'
import { storage } from '@/core/storage'
import {
  inquiryProductInfo,
  inquiryProductUpdate,
  queryWholesaleProductDetail,
  updateWholesaleProduct,
} from '@/services/demandApi'
import { getChildDemandDetail } from '@/services/procureApi'
import PriceTables from './PriceTables.vue'
import { useQuoteEditor } from './useQuoteEditor'

vi.mock('@/core/prompts')
vi.mock('@/services/demandApi')
vi.mock('@/services/procureApi')

const partner = { role: 'SHIZHUANG_GUWEN', orgTypeCode: 'HY_PARTNER_STORE' }
const shop = { role: 'SMALL_ADMIN', orgTypeCode: 'SMALL_STORE' }
const partnersShop = { role: 'SMALL_ADMIN', orgTypeCode: 'HY_PARTNER_STORE' }
const store = { role: 'PROCURE_ADMIN', orgTypeCode: 'PROCURE_STORE' }
const designer = { role: 'DESIGNER', orgTypeCode: 'DESIGNER_STORE' }
type Who = Pick<Role, 'orgTypeCode'> & { role: string }

const answer = (data: unknown) => Promise.resolve({ code: 200, data }) as never
/** The quote as the services have it, and whom its service is for. */
let quote: QuotedProduct & Required<Pick<QuotedProduct, 'attrValue'>>
let serviceType = 1

beforeEach(() => {
  vi.resetAllMocks()
  queryClient.clear()
  vi.mocked(inquiryProductInfo).mockImplementation(() => answer(structuredClone(quote)))
  vi.mocked(queryWholesaleProductDetail).mockImplementation(() => answer(structuredClone(quote)))
  vi.mocked(getChildDemandDetail).mockImplementation(() => answer({ serviceType }))
  vi.mocked(inquiryProductUpdate).mockImplementation(() => answer(null))
  vi.mocked(updateWholesaleProduct).mockImplementation(() => answer(null))
})

async function edit(type: QuoteType, who: Who) {
  storage.setRecord('role', who as Role)
  let editor!: ReturnType<typeof useQuoteEditor>
  const host = defineComponent(() => {
    editor = useQuoteEditor({ productId: 7, quoteType: type, projectId: 3, skuId: 5, childDemandId: 9 })
    return () => h('div', editor.form.state === 'ready' ? [h(PriceTables, { editor })] : [])
  })
  const page = mount(host, { global: { plugins: [createPinia(), [VueQueryPlugin, { queryClient }]] } })
  await flushPromises()
  /** Each cell with its heading; a star marks what can be changed. */
  const cells = () =>
    page.findAll('.price-row').map((row) =>
      row.findAll('.price-cell').map((cell) => {
        const input = cell.find('input')
        const text = input.exists() ? input.element.value : cell.find('dd').text().replace(/\s+/g, '')
        const isOpen = input.exists() ? !input.element.disabled : cell.find('button').exists()
        return `${cell.find('dt span').text()} ${text.replace('修改', '')}${isOpen ? ' *' : ''}`
      }),
    )
  return { editor, cells }
}

/** Always the same numbers, as varied as those of real quotes. */
let seed = 42
const random = (most: number, decimals = 0) => {
  seed = (seed * 16_807) % 2_147_483_647
  return Number(((seed / 2_147_483_647) * most).toFixed(decimals))
}
const someQuote = (): typeof quote => ({
  id: 7,
  storeName: '沙发',
  image: '',
  unitName: '件',
  platformAddPoint: random(30, 1),
  smallAddPoint: random(40, 2),
  guideAddPoint: random(9),
  smallGrossAmount: random(900, 2),
  attrValue: [
    {
      id: 5,
      suk: '三人位',
      cost: random(5000, 2),
      wholesalePrice: random(6000, 2),
      price: random(9000, 2),
      suggestPrice: random(9000, 2),
      otPrice: random(9999, 2) + 1,
      grossMargin: random(1, 4),
    },
  ],
  storeProductAlterPrice: {
    id: 11,
    alterPrice: random(9000),
    platformAddPoint: random(30),
    smallAddPoint: random(40),
    smallGrossAmount: random(900, 2),
  },
})

/** What each role reads of a quote, worked out step by step. */
function expected(type: QuoteType, who: Who) {
  const [entry] = quote.attrValue
  const { cost, wholesalePrice, suggestPrice, otPrice, grossMargin } = entry!
  const isWholesale = type === 5 || type === 6
  const isLocal = type > 1 && type < 5
  const from = isWholesale ? quote.storeProductAlterPrice! : quote
  const { platformAddPoint } = quote
  const { smallAddPoint = 0, smallGrossAmount } = from
  const price = isWholesale ? quote.storeProductAlterPrice!.alterPrice! : entry!.price!
  const guide = quote.guideAddPoint!
  const margin = `${(Math.round(grossMargin! * 10_000) / 100).toFixed(2)}%`
  const isShop = who.role === 'SMALL_ADMIN'
  const star = (open: boolean) => (open ? ' *' : '')
  /** Fields show money with its cents. */
  const typed = (money?: number) => money?.toFixed(2)
  const tables: string[][] = []

  if (who.orgTypeCode === 'HY_PARTNER_STORE')
    tables.push([
      `供应价 ¥${cost}`,
      `平台毛利 ${platformAddPoint}% *`,
      `批发价 ¥${wholesalePrice}`,
      `零售毛利率 ${margin}`,
      `零售价 ¥${price}`,
      `建议零售价 ${typed(suggestPrice)}${star(type === 1)}`,
      `吊牌价 ${typed(otPrice)}${star(type === 1)}`,
      `单位 件${star(!isShop && !isWholesale)}`,
    ])
  if (isShop && isLocal)
    tables.push([
      `零售价 ¥${price}`,
      `吊牌价 ¥${otPrice}`,
      `小店佣金率 ${Math.floor((smallAddPoint - guide) * 100) / 100}%`,
      `引流佣金 ${guide}%`,
      `小店毛利金额 ¥${smallGrossAmount}`,
      '计价单位 件',
    ])
  if (isShop && (type === 1 || isWholesale))
    tables.push([
      `批发价 ¥${wholesalePrice}`,
      `引流佣金 ${guide}%${star(type !== 5)}`,
      `小店加点 ${smallAddPoint}%小店毛利金额：¥${smallGrossAmount}${star(type !== 5)}`,
      ...(type === 1 ? [`零售毛利率 ${margin}`, `零售价 ¥${price}`, `建议零售价 ¥${suggestPrice}`] : []),
      ...(type === 5 ? [`零售价 ¥${price}`] : []),
      ...(type === 6 ? [`新零售价 ¥${price}`, `原零售价 ¥${entry!.price}`] : []),
      ...(isWholesale ? [`原零售价毛利率 ${margin}`] : []),
      `吊牌价 ¥${otPrice}`,
      '计价单位 件',
    ])
  if (who.orgTypeCode === 'PROCURE_STORE')
    tables.push([
      isLocal ? `零售价 ${typed(price)} *` : `批发价 ¥${wholesalePrice}`,
      `小店佣金率 ${smallAddPoint}% *`,
      `预计收款 ¥${Math.floor(price * ((100 - smallAddPoint) / 100) * 100) / 100}`,
      `吊牌价 ${typed(otPrice)}${star(!isWholesale)}`,
      `计价单位 件${star(!isWholesale)}`,
    ])
  if (type === 7)
    tables.push([
      `零售价 ${typed(price)} *`,
      `小店佣金 ¥${Math.floor(price * (smallAddPoint / 100) * 100) / 100}`,
      `吊牌价 ¥${otPrice}`,
      `折扣（零售价/吊牌价*10） ${Math.floor((price / otPrice!) * 10 * 10) / 10}`,
      '计价单位 件 *',
    ])
  return tables
}

test('each role reads the prices of each type of quote, and can change those that are its own', async () => {
  for (const who of [partner, shop, partnersShop, store, designer]) {
    for (const type of [1, 2, 3, 4, 5, 6, 7, 7] as QuoteType[]) {
      quote = someQuote()
      const { cells } = await edit(type, who)
      expect([who.role, type, cells()]).toEqual([who.role, type, expected(type, who)])
    }
  }
})

test('what others have changed meanwhile stays as they left it', async () => {
  quote = { ...someQuote(), storeProductExtend: { supplyDay: 30, remark: '', freightAmount: 20 } }
  const { editor } = await edit(1, partner)
  editor.form.fields.suggestPrice = '888.5'
  const others = { smallAddPoint: 33, storeProductExtend: { supplyDay: 45, remark: '加急', freightAmount: 20 } }
  quote = { ...quote, ...others }
  expect(await editor.form.submit()).toBeTruthy()
  const [sent] = vi.mocked(inquiryProductUpdate).mock.calls[0]!
  expect(sent).toMatchObject({
    ...others,
    attrValue: [{ id: 5, suggestPrice: '888.5', otPrice: quote.attrValue[0]!.otPrice }],
  })
})

test('a quote that has not been read can not be saved', async () => {
  vi.mocked(inquiryProductInfo).mockRejectedValue(new Error('offline'))
  const { editor } = await edit(1, partner)
  editor.form.fields.remark = '新'
  expect(await editor.form.submit()).toBeUndefined()
  expect(inquiryProductUpdate).not.toHaveBeenCalled()
})

test('wholesale goods take the price that follows from their points, if there is one', async () => {
  const cases: [wholesale: number, small: number, local: number, price?: number][] = [
    [90, 10, 0, 100],
    [57, 40, 3, 101],
    [90, 60, 40],
    [0, 10, 0],
  ]
  for (const [wholesalePrice, smallAddPoint, localAddPoint, alterPrice] of cases) {
    vi.mocked(updateWholesaleProduct).mockClear()
    quote = someQuote()
    quote.attrValue[0]!.wholesalePrice = wholesalePrice
    Object.assign(quote.storeProductAlterPrice!, { smallAddPoint, localAddPoint })
    const { editor } = await edit(6, shop)
    await editor.form.submit()
    const sent = vi.mocked(updateWholesaleProduct).mock.calls.map(([record]) => record)
    expect(sent).toMatchObject(alterPrice ? [{ id: 11, projectId: 3, skuId: 5, alterPrice }] : [])
    expect(vi.mocked(toast).mock.lastCall?.[0]).toBe(alterPrice ? 'success' : 'error')
  }
})

test('a service keeps its least discount', async () => {
  const cases: [side: number, price: string, isSaved: boolean][] = [
    [1, '70', true],
    [1, '69.99', false],
    [2, '70', false],
    [2, '80', true],
  ]
  for (const [side, price, isSaved] of cases) {
    vi.mocked(inquiryProductUpdate).mockClear()
    queryClient.clear()
    serviceType = side
    quote = { ...someQuote(), storeProductExtend: { supplyDay: 30 } }
    quote.attrValue[0]!.otPrice = 100
    const { editor } = await edit(7, designer)
    editor.form.fields.price = price
    await editor.form.submit()
    expect(vi.mocked(inquiryProductUpdate).mock.calls).toHaveLength(isSaved ? 1 : 0)
  }
})
