// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import type { DesktopBridge } from '#contract/bridge'
import type { CompanyChange } from '#contract/records/organisation'
import { useCompany } from './useCompany'

vi.mock('@/core/prompts')
/** As the services keep it. */
const company = vi.hoisted(() => ({ supplierLegalRepre: '江澜', supplierAddress: '' }))
vi.mock('@/services/localDemandApi', async (load) => ({
  ...(await load<object>()),
  queryCompanyList: async () => ({ code: 200, data: { list: [{ ...company }] } }),
  adminEditCompany: async ({ legal, address }: CompanyChange) => {
    Object.assign(company, { supplierLegalRepre: legal, supplierAddress: address })
    return { code: 200 }
  },
}))

test('after a save the page shows what is stored, also what a colleague has changed', async () => {
  window.desktop = { endpoints: { production: {} } } as DesktopBridge
  setActivePinia(createPinia())
  let page!: ReturnType<typeof useCompany>
  const setup = () => void (page = useCompany(() => []))
  createApp({ setup, render: () => null }).mount(document.createElement('div'))
  const { form, save } = page
  await vi.waitFor(() => expect(form.state).toBe('ready'))
  company.supplierLegalRepre = '许知夏'
  form.fields.address = '江南大道136号'
  await save()
  expect(form.fields).toMatchObject({ legalPerson: '许知夏', address: '江南大道136号' })
})
