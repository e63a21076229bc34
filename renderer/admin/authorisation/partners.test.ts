import { expect, test, vi } from 'vitest'
import { usePartners } from './partners'

vi.mock('@/services/storeGoodsApi', () => ({
  listBySupplierAdmin: async () => ({
    code: 200,
    data: { list: [{ uid: 7, nickname: '周宁', phone: '13900000001' }] },
  }),
  queryOrgAndDistrict: async () => ({
    code: 200,
    data: [
      { id: 7, name: '周宁', phone: '13900000001', orgRole: 'INDIVIDUAL_MEMBER' },
      { id: 7, name: '青禾设计', orgRole: 'DESIGNER_STORE' },
      { id: 8, name: '静安商圈', orgRole: 'DISTRICT' },
    ],
  }),
}))

test('who stands in both lists is offered once, and apart from an organisation with the same number', async () => {
  const { find, inOrder } = usePartners()
  const { data } = await find({ words: '', page: 1, limit: 10 })
  expect(data.map(({ type, name }) => [type, name])).toEqual([
    ['3', '个人会员/周宁 | 13900000001'],
    ['1', '企业会员/青禾设计 '],
  ])
  expect(await inOrder(data.toReversed())).toEqual(data)
})
