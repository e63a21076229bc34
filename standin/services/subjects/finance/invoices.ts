/*
 * Answers calls about invoices for orders of materials: lists, details, the platform's updates and
 * two workbooks. A record keeps the ids of its orders and no amount, so the amount is summed up at
 * each reading, as the serial number is made from the id. `concerns` limits what a user reaches,
 * in the lists as a filter and for single records through `one`. Updates go on to `decide` or
 * `handOut`, which check role and status themselves.
 */
import * as v from 'valibot'
import type { InvoiceApplication, InvoiceOrder } from '#contract/records/invoice'
import { keepWorkbook } from '../../files/workbook'
import { here } from '../../http/addresses'
import { allowed } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { filled, id, none, number, text } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import { cents } from './balance'
import { decide, handOut } from './invoicing'
import { whole } from './papers'
import type { InvoiceRecord, MaterialSale } from './records'
import { orderNumber } from './sell'

/**
 * The place in the list is the status. Statuses begin at 1, so the first text is empty.
 */
const states = ['', '待审核', '已通过(待开票)', '未通过', '已完成']
/**
 * Has the same order as the cells that `exportInvoice` puts in a row; a column added here needs
 * its cell there.
 */
const invoiceHead = [
  '开票编号',
  '发票抬头',
  '单位名称',
  '税号',
  '开票金额',
  '注册地址',
  '注册电话',
  '开户银行',
  '银行账号',
  '用户备注',
  '申请时间',
  '开票状态',
]

const update = v.object({
  id,
  status: none(v.pipe(number, v.picklist([2, 3]))),
  reason: none(text),
  invoiceName: none(text),
  invoiceUrl: none(filled),
})

/** Invoices that buyers wish for: they see their own, the platform sees all and writes them. */
export default function family(world: World) {
  const { invoices, materialOrders } = world
  const path = '/api/front/invoice'

  const concerns =
    (me: User) =>
    ({ userId }: InvoiceRecord) =>
      userId === me.id || me.role === 'SYSTEM_ADMIN'
  const one = (me: User, id: number) => allowed(invoices.get(id), { what: '发票申请', by: concerns(me) })
  // An id whose order can't be found adds nothing, so such an invoice comes to less instead of
  // failing.
  const covered = ({ orderIds }: InvoiceRecord) => orderIds.flatMap((id) => materialOrders.get(id) ?? [])
  const amountOf = (invoice: InvoiceRecord) => cents(covered(invoice).reduce((sum, { amount }) => sum + amount, 0))

  const view = (invoice: InvoiceRecord): InvoiceApplication => {
    // Takes out what the page gets in another form or not at all: the ids of user and orders stay
    // here.
    const { isCompany, papers, userId: _, orderIds: __, ...rest } = invoice
    return {
      ...rest,
      serialNo: serialNumber(invoice),
      invoiceHeader: isCompany ? 1 : 2,
      amount: amountOf(invoice).toFixed(2),
      invoiceUrl: whole(papers),
      invoiceName: papers?.names,
    }
  }
  const orderView = (sale: MaterialSale): InvoiceOrder => ({
    orderId: orderNumber(sale),
    payPrice: sale.amount.toFixed(2),
    payTime: sale.createTime,
    status: 2,
  })
  const write = async (name: string, rows: Parameters<typeof keepWorkbook>[2]) => {
    const address = await keepWorkbook(world.files, name, rows)
    // Takes the host off the front again, so that the page gets a path relative to it.
    return { fileName: address.replace(`${here}/`, '') }
  }

  return [
    get(`${path}/pageList`, (call) => {
      const { status, keywords } = call.query
      const rows = invoices.where(
        (invoice) =>
          concerns(call.me)(invoice) &&
          (!status || String(invoice.status) === status) &&
          mentions(keywords, serialNumber(invoice), invoice.taxNumber, invoice.companyName),
      )
      // Invoices made at the same time go by id, the higher first, so that the order stays the
      // same from page to page.
      const latestFirst = rows.toSorted((a, b) => b.createTime.localeCompare(a.createTime) || b.id - a.id)
      return call.page(latestFirst, view)
    }),
    get(`${path}/getInvoiceDetail/:id`, (call) => view(one(call.me, call.id()))),
    get(`${path}/getOrderPageList`, (call) => call.page(covered(one(call.me, call.id())), orderView)),
    post(`${path}/updateInvoice`, update, ({ me, body }) => {
      const { status, reason = '', invoiceUrl, invoiceName = '' } = body
      // A status means a decision, 2 for yes and 3 for no. A body without one hands in the files,
      // and then `invoiceUrl` must be there.
      if (status) decide(world, me, body.id, status === 2, reason)
      else handOut(world, me, body.id, { urls: invoiceUrl ?? refuse('请上传文件'), names: invoiceName })
    }),
    get('/api/admin/export/excel/exportInvoice', (call) => {
      const ids = call.list('ids').map(Number)
      const { status } = call.query
      const rows = invoices
        .where(concerns(call.me))
        .filter((invoice) => (ids.length ? ids.includes(invoice.id) : !status || String(invoice.status) === status))
        .toReversed()
        .map((invoice) => {
          const { companyName, taxNumber, address, phone, bankName, bankNo, remark, createTime } = invoice
          const header = invoice.isCompany ? '企业' : '个人'
          const facts = [address, phone, bankName, bankNo, remark, createTime, states[invoice.status] ?? '']
          // The amount stays a number in the sheet, while `view` turns it into text with two
          // decimals.
          return [serialNumber(invoice), header, companyName, taxNumber, amountOf(invoice), ...facts]
        })
      return write('开票信息', [invoiceHead, ...rows])
    }),
    get('/api/admin/export/excel/exportInvoiceOrder', (call) => {
      const rows = covered(one(call.me, call.id())).map((sale) => [orderNumber(sale), sale.createTime, sale.amount])
      return write('开票明细', [['订单号', '下单时间', '金额'], ...rows])
    }),
  ]
}

/**
 * Invoice 12 becomes FP0000000012.
 */
const serialNumber = ({ id }: { id: number }) => `FP${String(id).padStart(10, '0')}`
