import { authorizationFee } from '#contract/records/authorization'
import { lookAfter } from '@/core/forms/lookAfter'
import { payload } from '@/core/response'
import { brandPayment, findBrandAuthorizations } from '@/services/storeGoodsApi'

interface Payment {
  brandId: number | string
  userFlag: 1 | 2
  [more: string]: unknown
}
/** Somebody who is paid for: a person ("3") or an organisation ("1"). */
interface PaidParty {
  type: '1' | '3'
  phone?: string
}

/** Pays for the authorisation of these parties, none of whom the brand has authorised before. */
export function payForBrand(payment: Payment, parties: PaidParty[]) {
  const { brandId } = payment
  async function look() {
    const { list } = await payload(findBrandAuthorizations({ page: 1, limit: parties.length, brandId }))
    const isListed = ({ type, phone }: PaidParty) =>
      phone && list.some((one) => one.phone === phone && String(one.authorizedPartyType) === type)
    return parties.every(isListed) ? { code: 200 } : undefined
  }
  return lookAfter(brandPayment({ ...payment, price: authorizationFee * parties.length }), {
    look,
    unknown: '没有收到支付结果，请先查看授权记录和余额',
  })
}
