// @vitest-environment jsdom
import { shallowMount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import type { SupplierQuote } from '#contract/records/demand'
import type { QuoteType } from '#contract/records/quote'
import { openDialog } from '@/components/dialogs/openDialog'
import EditPrice from '../editor/EditPrice.vue'
import LocalEditPrice from '../local/LocalEditPrice.vue'
import LocalPriceRecord from './LocalPriceRecord.vue'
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

test('goods and scenes have forms of their own', () => {
  const props = { productId: 5, childDemandMaterialsRelIds: '7', childDemandId: 3 }
  const { edit } = shallowMount(LocalPriceRecord, { props }).getComponent(QuoteRecord).props()
  for (const buyType of [4, 7] as const) edit(quoteOf(buyType))
  expect(vi.mocked(openDialog).mock.calls).toEqual([
    [LocalEditPrice, { productId: 9, materialId: 5, parentDemandId: 2 }],
    [EditPrice, { productId: 9, quoteType: 7, childDemandId: 3 }],
  ])
})
