/*
 * Takes two products through a factory's library over HTTP: import, pictures, publishing, editing
 * and deletion, with a shop looking on. The steps share the server and the ids of the first two
 * drafts, so each one depends on those before it and they can't be reordered.
 */
import { expect, test } from 'vitest'
import type { BrandMemberProduct } from '#contract/records/brandProduct'
import type { Rows } from '#contract/records/rows'
import { servicesForTests } from '../../servicesForTests'
import { ask, signedIn } from '../../testClient'

const services = servicesForTests()

test('drafts are saved all or none, completed, published, and only then seen by others', async () => {
  const { url } = services
  const factory = await signedIn(url, '13800000004')
  const shop = await signedIn(url, '13800000001', 2)
  const call = (path: string, body: unknown, who = factory) =>
    ask<Rows<BrandMemberProduct>>(`${url}/api/admin/brandMemberProduct/${path}`, 'POST', who.admin, body)
  // The keyword is part of both names made here, which lets the exact comparisons below look at
  // these products and not at the seeded ones.
  const find = async (status: string) =>
    (await call('pageBrandMemberProduct', { page: 1, limit: 20, keywords: '试制', status })).data!.list
  // Passing an orgId asks for a factory's price list; the high limit keeps the new product from
  // landing on a later page.
  const priceList = async () =>
    (await call('pageBrandMemberProduct', { orgId: 4, page: 1, limit: 999 }, shop)).data!.list.map(({ id }) => id)

  const numbers = { supplyPrice: 1280, salesPrice: 0, length: 120, wide: 80, high: 60, volume: 0, weight: 3.5 }
  const texts = { brand: '', productSpecifications: '', stockState: '预售', unit: '件', styleTag: '', remark: '' }
  const draft = { storeName: '试制边柜', supplyDay: '15', isIncludingTax: 1, ...numbers, ...texts }
  // One empty name spoils the whole list at the shape check, before a row is stored.
  expect((await call('saveDraft', [draft, { ...draft, storeName: '' }])).code).not.toBe(0)
  expect(await find('draft')).toEqual([])
  expect((await call('saveDraft', [draft, { ...draft, storeName: '试制斗柜' }])).code).toBe(0)
  const [first, second] = await find('draft')
  expect([first, second]).toMatchObject([draft, { storeName: '试制斗柜' }])

  const ids = [first!.id, second!.id]
  await call('updateImg', { id: first!.id, images: ['a.png', 'b.png'] })
  // The second draft has no picture. The first passes its check and is changed before the second
  // is refused, yet it must not turn up as published: a refused request leaves nothing behind.
  expect((await call('batchWarehousing', { ids })).code).toBe(500)
  expect(await find('published')).toEqual([])
  expect((await call('batchWarehousing', { ids: [first!.id] })).code).toBe(200)
  expect(await find('published')).toMatchObject([{ ...draft, image: 'a.png,b.png' }])
  const seen = await priceList()
  expect(seen).toContain(first!.id)
  expect(seen).not.toContain(second!.id)

  // Imported rows have no categoryTag or salesArea, but an edit must send every field, so they are
  // added here.
  const whole = { ...first, image: 'a.png,b.png', categoryTag: '', salesArea: '' }
  expect((await call('update', { ...whole, storeName: '别人的' }, shop)).code).toBe(403)
  expect((await call('update', { ...whole, storeName: '' })).code).toBe(500)
  expect((await call('update', { id: first!.id, remark: '含安装' })).code).toBe(400)
  // Edited sizes are text and come back just as typed, even '约120' or an empty one.
  const typed = { length: '约120', wide: '80', high: '', volume: '0.58', weight: '3.5', remark: '含安装' }
  await call('update', { ...whole, ...typed })
  expect(await find('published')).toMatchObject([{ ...draft, ...typed, image: 'a.png,b.png' }])
  // One id is published and the other still a draft; deletion takes both.
  await call('deleteBrandMemberProduct', { ids })
  expect([...(await find('draft')), ...(await find('published'))]).toEqual([])
})
