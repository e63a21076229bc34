/*
 * Checks over HTTP who can see an invoice, what it amounts to, and from which status the platform
 * may take each step. Three people sign in once, and all tests share one world. Calls go through
 * the routes, while statuses are set and looked up directly in `services.world`, so a test that
 * needs a certain status sets it first.
 */
import { beforeAll, expect, test } from 'vitest'
import type { InvoiceApplication, InvoiceOrder } from '#contract/records/invoice'
import type { Rows } from '#contract/records/rows'
import { servicesForTests } from '../../servicesForTests'
import { ask, type Person, signedIn } from '../../testClient'
import { cents } from './balance'

const services = servicesForTests()
let buyer: Person
let stranger: Person
let operator: Person

beforeAll(async () => {
  const { url } = services
  buyer = await signedIn(url, '13800000001')
  stranger = await signedIn(url, '13800000004')
  operator = await signedIn(url, '13800000008')
})

const read = async <Reply>(who: Person, path: string) =>
  (await ask<Reply>(`${services.url}/api/front/invoice/${path}`, 'GET', who.login)).data
const update = async (who: Person, body: object) =>
  (await ask(`${services.url}/api/front/invoice/updateInvoice`, 'POST', who.login, body)).code
/**
 * Looked up anew at each call, so that a status is read after an update and not before it.
 */
const own = () => services.world.invoices.where(({ userId }) => userId === buyer.id)

test('an invoice is for what its orders came to, and nobody else sees it but the platform', async () => {
  const { id } = own()[0]!
  const { amount } = (await read<InvoiceApplication>(buyer, `getInvoiceDetail/${id}`))!
  const { list } = (await read<Rows<InvoiceOrder>>(operator, `getOrderPageList?id=${id}`))!
  // Both sides come as text and are compared as numbers. The sum holds as long as one page takes
  // in all orders of the invoice.
  expect(cents(list.reduce((sum, { payPrice }) => sum + Number(payPrice), 0))).toBe(Number(amount))

  expect(await read(stranger, `getInvoiceDetail/${id}`)).toBeFalsy()
  expect(await read(stranger, `getOrderPageList?id=${id}`)).toBeFalsy()
  expect((await read<Rows<unknown>>(stranger, 'pageList'))!.total).toBe(0)
  expect((await read<Rows<unknown>>(buyer, 'pageList'))!.total).toBe(own().length)
})

const files = { invoiceUrl: 'files/a.pdf', invoiceName: 'a.pdf' }
test.each([
  ['approves', [1], { status: 2, reason: '' }, 2],
  ['refuses, with a reason', [1], { status: 3, reason: '抬头有误' }, 3],
  ['writes', [2], files, 4],
])('the platform %s an invoice when it is time for that, once', async (_, from, body, to) => {
  for (const status of [1, 2, 3, 4] as const) {
    const invoice = services.world.invoices.change(own()[0]!, { status })
    const asked = { ...body, id: invoice.id }
    const isTime = from.includes(status)
    // The buyer tries first: if that went through, the status would have moved on and the
    // operator's call below would fail.
    expect(await update(buyer, asked)).not.toBe(200)
    expect(await update(operator, asked)).toBe(isTime ? 200 : 500)
    // The same call again finds the status that the first one left. Approving takes 1 to 2, and 2
    // can't be approved.
    expect(await update(operator, asked)).toBe(500)
    expect(own()[0]!.status).toBe(isTime ? to : status)
  }
  const waiting = services.world.invoices.change(own()[0]!, { status: 1 })
  expect(await update(operator, { id: waiting.id, status: 3, reason: '' })).toBe(500)
})
