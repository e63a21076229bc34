/*
 * Makes sample invoices in all four statuses from orders that are there already, so sales and
 * refunds must be seeded first. Each buyer's orders are taken in twos from the oldest on. The
 * count of invoices so far, over all buyers, picks the status, the remark and whether a company or
 * a person asks.
 */
import { drawn } from '../../http/addresses'
import { timeText } from '../../times'
import type { World } from '../../world'
import { phoneOf } from '../account/views'
import type { InvoiceRecord } from './records'
import { orderNumber } from './sell'

type Life = Pick<InvoiceRecord, 'status' | 'reason' | 'papers'>

const written = { urls: 'files/documents/增值税发票.pdf', names: '增值税发票.pdf' }
/** Nobody asks for invoices in the workbench: these have come another way. */
const lives: Life[] = [
  { status: 1 },
  { status: 2 },
  { status: 4, papers: written },
  { status: 3, reason: '税号与单位名称不符，请核对后重新申请' },
  { status: 1 },
  { status: 4, papers: { urls: `${written.urls},${drawn('receipts/9')}`, names: `${written.names},发票附页.png` } },
  { status: 2 },
  { status: 3 },
]
const perInvoice = 2

/** Buyers wish for invoices of what they have ordered, two orders each; the latest orders have none yet. */
export function seedInvoices(world: World) {
  const { users, orgs, invoices, materialOrders, incomes } = world
  // Incomes know the order by its number, not its id. One refunded material keeps its whole order
  // out.
  const refunded = new Set(incomes.where((income) => Boolean(income.refunded)).map(({ orderId }) => orderId))
  for (const buyer of users.all()) {
    const orders = materialOrders
      .where((sale) => sale.userId === buyer.id && !refunded.has(orderNumber(sale)))
      .toSorted((a, b) => a.createTime.localeCompare(b.createTime))
    // Goes on only while two more orders remain after the pair. With seven orders, pairs begin at
    // 0 and 2, and the last three stay free; with three there is no invoice. A buyer gets 16 at
    // most.
    for (let index = 0; index + 2 * perInvoice <= orders.length && index < 16 * perInvoice; index += perInvoice) {
      const covered = orders.slice(index, index + perInvoice)
      const number = invoices.all().length
      // Each seventh invoice is a person's: numbers 6, 13, 20. Such a one has no tax number,
      // address or bank.
      const isCompany = number % 7 !== 6
      invoices.add({
        userId: buyer.id,
        isCompany,
        orderIds: covered.map(({ id }) => id),
        companyName: isCompany ? (orgs.get(buyer.orgId ?? 0)?.name ?? `${buyer.realName}设计工作室`) : buyer.realName,
        taxNumber: isCompany ? `92330106MA2${String(buyer.orgId ?? buyer.id).padStart(7, '0')}` : '',
        address: isCompany ? '杭州市西湖区文三路 90 号' : '',
        phone: phoneOf(world, buyer),
        bankName: isCompany ? '中国工商银行杭州钱江支行' : '',
        bankNo: isCompany ? `1202${String(buyer.id).padStart(12, '0')}` : '',
        remark: number % 3 ? '' : '请开具增值税专用发票',
        // Right after the last of the orders.
        createTime: covered.at(-1)?.createTime ?? timeText(),
        ...(lives[number % lives.length] ?? { status: 1 }),
      })
    }
  }
}
