/*
 * Checks the exported workbooks from end to end: an export is requested over HTTP, the file it
 * names is fetched and parsed, and its rows are compared with the records in the services' world.
 * Both tests share one running instance, and the first changes the state of its withdrawals.
 */
import { read, utils } from '@e965/xlsx'
import { beforeAll, expect, test } from 'vitest'
import { servicesForTests } from '../../servicesForTests'
import { ask, type Person, signedIn } from '../../testClient'
import { withdrawalNumber } from './withdrawing'

const services = servicesForTests()
let operator: Person

beforeAll(async () => {
  operator = await signedIn(services.url, '13800000008')
})

/** The rows of a written workbook by the names of their columns, or the refusal. */
async function exported(name: string, ids: number[]) {
  const path = `${services.url}/api/admin/export/excel/${name}?ids=${ids.join()}&status=`
  const { data, message } = await ask<{ fileName: string }>(path, 'GET', operator.admin)
  if (!data) return message
  const { Sheets } = read(await (await fetch(`${services.url}/${data.fileName}`)).arrayBuffer())
  return utils.sheet_to_json<Record<string, unknown>>(Object.values(Sheets)[0]!)
}

test('only what is still to be paid stands in the workbook by which withdrawals are paid', async () => {
  const { withdrawals } = services.world
  // The first withdrawal becomes 4, still to be paid, and all others 5. At least two must exist
  // for the test to work.
  const [open, paid] = withdrawals.all().map((one, index) => withdrawals.change(one, { status: index ? 5 : 4 }))
  const ids = [open!.id, paid!.id]
  // toMatchObject also compares the length of arrays, so this single row proves that the paid one
  // is absent.
  expect(await exported('exportUserExtract', ids)).toMatchObject([{ 提现单号: withdrawalNumber(open!) }])
  withdrawals.change(open!, { status: 5 })
  expect(await exported('exportUserExtract', ids)).toBe('没有待支付的提现申请，请刷新后查看')
})

test('the workbook by which invoices are written holds what their audit shows', async () => {
  // Both fields have to be filled, as an empty cell would give its row no such key to compare.
  const { id, address, phone, remark } = services.world.invoices.find((one) => Boolean(one.address && one.remark))!
  expect(await exported('exportInvoice', [id])).toMatchObject([
    { 注册地址: address, 注册电话: phone, 用户备注: remark },
  ])
})
