// Wallet and front API: balance, recharge, bills, who pays for whom. Mall: what is paid from the balance.
import type { MaterialPreOrder } from '#contract/records/order'
import type { BillRow, FaceValue, PaidStaff, PayOnBehalf, RechargeOrder, UnpaidStaff } from '#contract/records/finance'
import type { Rows } from '#contract/records/rows'
import { service, type Id } from '@/core/operation'
import { buyer, front } from './platform'

const wallet = service('recharge_url', 'login')

type PaymentArgs = [order: object, role: string, crmebAuth: string]

/** Paid from the balance, in the name of role and sign-in. The caller tells how that went. */
const balancePayment = {
  isNoError: true,
  showAllResponse: true,
  success: [31019],
  takes: (...[order, role, crmebAuth]: PaymentArgs) => ({ body: { ...order, role, crmebAuth } }),
}

export const rechargeIndex = wallet.get<{ rechargeQuota: FaceValue[] }, []>('/front/recharge/index')
/** Orders a recharge; `codeUrl` is for the QR code. */
export const getRechargeCode = wallet.find<{ codeUrl: string; orderId: Id }>('/front/recharge/pc/routine')
/** Tells whether a recharge has been paid. */
export const getRechargeList = wallet.get<Rows<RechargeOrder>, [{ orderId: Id }]>('/front/recharge/list')

export const getBalance = wallet.get<{ nowMoney: number | string }, []>('/front/datahome/getUserYue')
/** Balance of whoever pays. */
export const getUserAmountByUserId = wallet.get<{ nowMoney: number | string }, [lxuUid: Id]>(
  '/front/datahome/getUserAmountByUserId/{lxuUid}',
)
export const payment = service('recharge_url', ['login', 'manager']).post('/front/yue/pay/payment')

export const getBillPageList = front.get<Rows<BillRow>>('/api/front/finance/bill/pageList', { joinLists: true })

/** Staff whom the company pays for. */
export const queryPage = front.get<Rows<PaidStaff>>('/api/front/user/company/pay/other/queryPage')
export const queryUnboundUserPage = front.get<Rows<UnpaidStaff>>(
  '/api/front/user/company/pay/other/queryUnboundUserPage',
)
export const insertPayOther = front.get('/api/front/user/company/pay/other/insertPayOther', { changes: true })
export const deletePerson = front.delete<unknown, [id: Id]>('/api/front/user/company/pay/other/delete/{id}')
/** Which company pays for a user. */
export const queryPayOtherByStaffUid = front.get<PayOnBehalf | null>(
  '/api/front/user/company/pay/other/queryPayOtherByStaffUid',
)

/** An order of scene materials by its number; `memberIsEqual` when the signed-in buyer is the one who has to pay. */
export const getPreOrderBuSn = buyer.get<MaterialPreOrder>('/buyer/material/api/getPreOrderBuSn')
export const getPlacePreOrderTime = buyer.get<number>('/buyer/material/api/getPlacePreOrderTime')
export const cancelPreOrder = buyer.get('/buyer/material/api/cancelPreOrder', { changes: true })
export const placePreOrderBySn = buyer.post<number, PaymentArgs>(
  '/buyer/material/api/placePreOrderBySn',
  balancePayment,
)
export const buyOption = buyer.post<unknown, PaymentArgs>('/buyer/asset/buyOption', balancePayment)
