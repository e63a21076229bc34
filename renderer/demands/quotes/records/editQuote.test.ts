// @vitest-environment jsdom
import { shallowMount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import type { SupplierQuote } from '#contract/records/demand'
import type { QuoteType } from '#contract/records/quote'
import { openDialog } from '@/components/dialogs/openDialog'
import EditPrice from '../editor/EditPrice.vue'
import LocalEditPrice from '../local/LocalEditPrice.vue'
import LocalPriceRecord from './LocalPriceRecord.vue'
import PriceRecord from './PriceRecord.vue'
import QuoteRecord from './QuoteRecord.vue'

vi.mock('@/components/dialogs/openDialog', () => ({ openDialog: vi.fn() }))
vi.mock('@/session/role', () => ({ useRole: () => ({ value: { isSmallAdmin: true } }) }))

const quoteOf = (buyType: QuoteType): SupplierQuote => ({
  id: 1,
  productId: 9,
  parentDemandId: 2,
  deliveryStatus: 1,
  storeProductInfoResponse: { id: 9, storeName: '', image: '', attrValue: [], buyType },
})

test.each([LocalPriceRecord, PriceRecord])('goods and scenes have forms of their own', (record) => {
  vi.mocked(openDialog).mockClear()
  const props = { productId: 5, childDemandMaterialsRelIds: '7' }
  const { edit } = shallowMount(record, { props }).getComponent(QuoteRecord).props()
  for (const buyType of [1, 4, 7] as const) edit(quoteOf(buyType))
  expect(vi.mocked(openDialog).mock.calls).toEqual([
    [EditPrice, { productId: 9, parentDemandId: 2 }],
    [LocalEditPrice, { productId: 9, materialId: 5, parentDemandId: 2 }],
    [EditPrice, { productId: 9, quoteType: 7 }],
  ])
})
