// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { openDialog } from '@/components/dialogs/openDialog'
import type { GoodsSkuReply } from '#contract/records/goods'
import { goodsSku } from '@/services/buyerMallApi'
import { useMaterial } from './useMaterial'

vi.mock('@/components/dialogs/openDialog')
vi.mock('@/services/buyerMallApi')

test('before a purchase the price is read as the page was, for the goods that it shows', async () => {
  setActivePinia(createPinia())
  const reply = { goodsSkuId: '2', data: { goodsId: '1', price: 30 } } as unknown as GoodsSkuReply
  vi.mocked(goodsSku).mockResolvedValue({ code: 200, result: reply })
  const found = { es_libraryType: 'publicLibrary', categoryId: '5' }
  const opened = { ...found, goodsId: '3', skuId: '4', esQuery: { publicLibrary: 1 } }
  let buy!: () => Promise<void>
  mount({
    render: () => null,
    setup: () =>
      void ({ buy } = useMaterial(
        () => reply,
        () => opened,
      )),
  })
  await buy()
  const { priceNow } = vi.mocked(openDialog).mock.lastCall![1] as { priceNow: () => Promise<number> }
  expect(await priceNow()).toBe(30)
  expect(goodsSku).toHaveBeenCalledExactlyOnceWith({ ...found, goodsId: '1', skuId: '2' })
})
