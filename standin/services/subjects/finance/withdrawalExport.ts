/*
 * Gives administrators a workbook of the withdrawals that are approved but not yet paid. It picks
 * the records, computes tax and net amount for each, stores the file and answers with its path.
 */
import { keepWorkbook } from '../../files/workbook'
import { here } from '../../http/addresses'
import { only } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { get } from '../../http/routes'
import type { World } from '../../world'
import { cents } from './balance'
import { isToPay, taxOf, withdrawalNumber } from './withdrawing'

/**
 * The columns go by position: each row below must list its values in this same order.
 */
const head = [
  '提现单号',
  '提现类型',
  '提现金额',
  '代扣税额',
  '实付金额',
  '收款人',
  '收款账号',
  '收款银行',
  '备注',
  '申请时间',
]

/** Withdrawals as a workbook, by which the platform's accountants pay them: what is paid already would be paid twice. */
export default (world: World) => [
  get('/api/admin/export/excel/exportUserExtract', async (call) => {
    only(call.me, 'SYSTEM_ADMIN')
    const ids = call.list('ids').map(Number)
    // Ids only narrow the choice. Without them everything approved is taken, and a chosen one that
    // is paid by now drops out silently.
    const chosen = world.withdrawals.where((one) => isToPay(one) && (!ids.length || ids.includes(one.id)))
    if (!chosen.length) refuse('没有待支付的提现申请，请刷新后查看')
    const rows = chosen.toReversed().map((one) => {
      const { type, price, payee, mark, createTime } = one
      // For a person a price of 250 gives 25 of tax and 225 to pay; a company gets the full 250.
      const tax = taxOf(one)
      return [
        withdrawalNumber(one),
        type === 'person' ? '无发票提现' : '有发票提现',
        price,
        tax,
        cents(price - tax),
        payee.realName,
        payee.bankCode,
        payee.bankName,
        mark,
        createTime,
      ]
    })
    const address = await keepWorkbook(world.files, '提现申请', [head, ...rows])
    // Leaves a path relative to this server's address.
    return { fileName: address.replace(`${here}/`, '') }
  }),
]
