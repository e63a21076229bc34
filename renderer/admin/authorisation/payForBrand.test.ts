import { expect, test, vi } from 'vitest'
import { NoAnswer, RequestFailure } from '@/core/response'
import { brandPayment, findBrandAuthorizations } from '@/services/storeGoodsApi'
import { payForBrand } from './payForBrand'

vi.mock('@/services/storeGoodsApi')

const parties = [
  { type: '3' as const, phone: '13900000001' },
  { type: '1' as const, phone: '13900000002' },
]
const pay = () => payForBrand({ brandId: 5, userFlag: 2 }, parties)
const listed = (...list: object[]) =>
  vi.mocked(findBrandAuthorizations).mockResolvedValueOnce({ code: 200, data: { list, total: list.length } as never })
const person = { authorizedPartyType: 3, phone: '13900000001' }

test('a payment without an answer was made when the brand lists whom it was for', async () => {
  vi.mocked(brandPayment).mockRejectedValue(new NoAnswer())
  listed({ authorizedPartyType: 1, phone: '13900000002' }, person)
  expect(await pay()).toEqual({ code: 200 })

  const unknown = '没有收到支付结果，请先查看授权记录和余额'
  listed({ authorizedPartyType: 3, phone: '13900000002' }, person)
  await expect(pay()).rejects.toMatchObject({ reason: unknown })
  vi.mocked(findBrandAuthorizations).mockRejectedValueOnce(new RequestFailure('offline'))
  await expect(pay()).rejects.toMatchObject({ reason: unknown })
})

test('what the services have answered holds', async () => {
  vi.mocked(brandPayment).mockResolvedValue({ code: 198, message: '余额不足，请充值' })
  expect(await pay()).toEqual({ code: 198, message: '余额不足，请充值' })
  expect(brandPayment).toHaveBeenLastCalledWith({ brandId: 5, userFlag: 2, price: 600 })
})
