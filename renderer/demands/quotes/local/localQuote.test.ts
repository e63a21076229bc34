// @vitest-environment jsdom
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { getProjectMaterialsDetail, inquiryProductInfo } from '@/services/demandApi'
import { companyDetail, findBrandInquiryBySupplierId, inquiryProductUpdate } from '@/services/localDemandApi'
import { useLocalQuote } from './useLocalQuote'

vi.mock('@/core/prompts')
vi.mock('@/services/demandApi')
vi.mock('@/services/localDemandApi')

const answer = (data: unknown) => Promise.resolve({ code: 200, data }) as never

test('a quote that has no brand yet is saved under the one that its supplier is shown', async () => {
  window.desktop = { endpoints: { is_test: '0' } } as unknown as DesktopBridge
  const quote = { id: 7, supplierUser: { orgId: 5 }, attrValue: [{ id: 1, suggestPrice: 90 }], image: '/窗.png' }
  vi.mocked(getProjectMaterialsDetail).mockImplementation(() => answer({ id: 3, productCategory: 'LOCAL_WINDOW' }))
  vi.mocked(inquiryProductInfo).mockImplementation(() => answer(quote))
  vi.mocked(companyDetail).mockImplementation(() => answer({ supplierUserId: 77 }))
  vi.mocked(findBrandInquiryBySupplierId).mockImplementation(() => answer([{ id: 9, brandName: '云集' }]))
  vi.mocked(inquiryProductUpdate).mockImplementation(() => answer(null))

  let edited!: ReturnType<typeof useLocalQuote>
  const setup = () => {
    edited = useLocalQuote({ productId: 7, materialId: 3 })
    return () => null
  }
  mount({ setup }, { global: { plugins: [createPinia()] } })
  await flushPromises()
  expect(edited.form.fields.brand?.brandName).toBe('云集')

  edited.form.fields.suggestPrice = '95'
  await edited.form.submit()
  expect(vi.mocked(inquiryProductUpdate).mock.calls).toMatchObject([
    [{ id: 7, supplierId: 77, supplierBrandId: 9, attrValue: [{ id: 1, price: '95' }] }],
  ])
})
