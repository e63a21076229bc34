// @vitest-environment jsdom
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import type { QuotedProduct } from '#contract/records/quote'
import { queryClient } from '@/core/queryClient'
import { storage } from '@/core/storage'
import { inquiryProductInfo } from '@/services/demandApi'
import { getEnableDictItems } from '@/services/dictApi'
import {
  companyDetail,
  findBrandInquiryBySupplierId,
  inquiryProductSave,
  inquiryProductUpdate,
} from '@/services/localDemandApi'
import { getChildDemandDetail } from '@/services/procureApi'
import { type AnsweredService, useServiceQuote } from './useServiceQuote'

vi.mock('@/core/prompts')
vi.mock('@/services/demandApi')
vi.mock('@/services/dictApi')
vi.mock('@/services/localDemandApi')
vi.mock('@/services/procureApi')

const answer = (data: unknown) => Promise.resolve({ code: 200, data }) as never
const offered: QuotedProduct = {
  id: 80_001,
  storeName: '绘境服务',
  image: '/场景.png',
  unitName: '项',
  smallAddPoint: 0,
  attrValue: [{ id: 5, suk: '标准', suggestPrice: 100, otPrice: 120 }],
  storeProductExtend: { id: 6, supplyDay: 30, settleStage: '预付', attachmentUrl: '' },
}
let product = offered
let serviceType = 1

beforeEach(() => {
  vi.resetAllMocks()
  queryClient.clear()
  product = offered
  storage.setRecord('role', { role: 'PROCURE_ADMIN', orgId: 23 } as never)
  vi.mocked(getChildDemandDetail).mockImplementation(() => answer({ serviceType }))
  vi.mocked(getEnableDictItems).mockImplementation(() => answer([{ label: 'HJ_SERVICE_PRODUCT_ID', value: '80001' }]))
  vi.mocked(inquiryProductInfo).mockImplementation(() => answer(structuredClone(product)))
  vi.mocked(companyDetail).mockImplementation(() => answer({ supplierUserId: 77 }))
  vi.mocked(findBrandInquiryBySupplierId).mockImplementation(() => answer([{ id: 9, brandName: '绘影' }]))
  vi.mocked(inquiryProductSave).mockImplementation(() => answer(null))
  vi.mocked(inquiryProductUpdate).mockImplementation(() => answer(null))
})

async function open(answered: Partial<AnsweredService> = {}) {
  let quote!: ReturnType<typeof useServiceQuote>
  const setup = () => {
    quote = useServiceQuote({ childDemandId: 3, childDemandMaterialsRel: 4, ...answered })
    return () => null
  }
  mount({ setup }, { global: { plugins: [createPinia()] } })
  await flushPromises()
  return quote
}

test('what a provider receives depends on whose points are known', async () => {
  const all = { platformAddPoint: 20, smallAddPoint: 10, guideAddPoint: 5 }
  const cases: [points: object, side: number, productId: number | undefined, receipt: number][] = [
    [all, 1, 7, 95],
    [all, 2, 7, 90],
    [{ smallAddPoint: 10 }, 2, 7, 100],
    // The shop's points count as 10 where the service names none.
    [{ smallAddPoint: 0 }, 2, undefined, 110],
  ]
  for (const [points, side, productId, receipt] of cases) {
    queryClient.clear()
    serviceType = side
    product = { ...offered, smallAddPoint: undefined, ...points }
    expect((await open({ productId })).receipt).toBe(receipt)
  }
})

test('a new quote is a copy of the offered service under the name of its provider', async () => {
  const quote = await open()
  Object.assign(quote.form.fields, { suggestPrice: '96', quoteNumber: '15' })
  quote.form.fields.attachments.push(
    { url: '/一.png', status: 'success' },
    { url: 'blob:x', status: 'fail' },
    { url: '/二.png' },
  )
  expect([quote.discount, quote.refusal()]).toEqual([8, undefined])
  await quote.form.submit()
  expect(vi.mocked(inquiryProductSave).mock.calls[0]![0]).toEqual({
    ...offered,
    id: null,
    buyType: 7,
    childMaterialsRelId: 4,
    supplierId: 77,
    supplierBrandId: 9,
    smallAddPoint: 10,
    attrValue: [{ id: null, suk: '标准', price: '96', suggestPrice: '96', otPrice: 120 }],
    storeProductExtend: { id: null, supplyDay: 0, quoteNumber: '15', attachmentUrl: '/一.png,/二.png' },
  })
})

test('a changed quote keeps its supplier and what others have changed', async () => {
  const known = { ...offered, supplierId: 5, supplierBrandId: 6 }
  product = known
  const quote = await open({ productId: 80_001 })
  quote.form.fields.suggestPrice = '110'
  product = { ...known, smallAddPoint: 12, storeProductExtend: { ...known.storeProductExtend, remark: '加急' } }
  await quote.form.submit()
  expect(companyDetail).not.toHaveBeenCalled()
  expect(vi.mocked(inquiryProductUpdate).mock.calls[0]![0]).toMatchObject({
    id: 80_001,
    supplierId: 5,
    supplierBrandId: 6,
    smallAddPoint: 12,
    attrValue: [{ id: 5, price: '110' }],
    storeProductExtend: { id: 6, settleStage: '预付', remark: '加急' },
  })
})

test('nobody can quote while no service is offered', async () => {
  vi.mocked(getEnableDictItems).mockImplementation(() => answer([]))
  const quote = await open()
  await quote.form.submit()
  expect([quote.form.state, quote.form.failure]).toEqual(['failed', '请先配置默认服务商品'])
  expect(inquiryProductSave).not.toHaveBeenCalled()
})
