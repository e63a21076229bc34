import { expect, test } from 'vitest'
import type { Note } from '#contract/records/note'
import type { Rows } from '#contract/records/rows'
import { servicesForTests } from '../../servicesForTests'
import { ask, signedIn } from '../../testClient'

const services = servicesForTests()

test('a note goes from draft to readers and back, by the hand of those who look after it', async () => {
  const send = (method: string, path: string, headers: object, body?: unknown) =>
    ask<unknown>(`${services.url}/api/front/node/${path}`, method, headers as Record<string, string>, body)
  const [author, reader] = await Promise.all([
    signedIn(services.url, '13800000007'),
    signedIn(services.url, '13800000001'),
  ])
  const form = {
    id: '',
    nodeSource: '1',
    type: 1,
    title: '窗边的一天',
    imageInfo: 'a.png,b.png',
    productIds: '50001',
    brandId: '',
  }
  const id = Number((await send('POST', 'draftNode', author.login, form)).data)
  const titles = async (query: string, { login }: typeof author) =>
    ((await send('GET', `list?keywords=窗边的一天&${query}`, login)).data as Rows<Note>).list.map(({ title }) => title)

  expect(await titles('status=0', author)).toEqual(['窗边的一天'])
  expect(await titles(`uid=${author.id}`, reader)).toEqual([])
  const read = async ({ login }: typeof author) => (await send('GET', `queryNodeById?id=${id}`, login)).code
  expect([await read(author), await read(reader)]).toEqual([200, 500])
  expect(await send('PUT', `release?id=${id}`, reader.login)).toMatchObject({ code: 403 })
  expect(await send('PUT', `release?id=${id}`, author.login)).toMatchObject({ code: 200 })
  expect(await titles(`uid=${author.id}`, reader)).toEqual(['窗边的一天'])
  expect((await send('GET', `queryNodeById?id=${id}`, reader.login)).data).toMatchObject({
    status: 1,
    createBy: author.id,
    productList: [{ id: 50_001 }],
  })
  // What readers see can't be deleted.
  expect(await send('GET', `delete?id=${id}`, author.login)).toMatchObject({ code: 500 })
  await send('PUT', `cancelRelease?id=${id}`, author.login)
  expect(await titles('status=2', author)).toEqual(['窗边的一天'])
  expect([await read(author), await read(reader)]).toEqual([200, 500])
})
