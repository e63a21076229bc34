import { expect, test } from 'vitest'
import type { Activity } from '#contract/records/activity'
import type { Rows } from '#contract/records/rows'
import { servicesForTests } from '../../servicesForTests'
import { ask, signedIn } from '../../testClient'

const services = servicesForTests()

test('administrators of a shop share its activities; a copy is new, and nobody is counted by hand', async () => {
  const call = <T>(method: string, path: string, { login }: { login: object }, body?: unknown) =>
    ask<T>(`${services.url}/api/front/${path}`, method, login as Record<string, string>, body)
  const [first, second, stranger] = await Promise.all([
    signedIn(services.url, '13800000001', 2),
    signedIn(services.url, '13800000023'),
    signedIn(services.url, '13800000022'),
  ])
  const published = async (who = second) =>
    (await call<Rows<Activity>>('GET', 'campaign/pageList?status=1&limit=100', who)).data!.list
  const save = (who: typeof first, body: object) => call<number>('POST', 'campaign/save', who, body)

  const original = (await published()).find(({ registration }) => registration)!
  const copy = { ...original, nodeId: undefined, title: '再来一次', status: 4, registration: 99, likeNum: 99 }
  const id = (await save(first, copy)).data!
  expect(await save(stranger, { ...copy, id })).toMatchObject({ code: 403 })
  expect(await save(second, { ...copy, id, status: 1 })).toMatchObject({ code: 200, data: id })
  expect(await published()).toEqual(
    expect.arrayContaining([original, expect.objectContaining({ nodeId: id, registration: 0, likeNum: 0 })]),
  )
  // Its guests would lose it.
  expect(await save(first, { ...copy, id })).toMatchObject({ code: 500 })
  expect(await call('GET', `campaign/registrationPageList?nodeId=${original.nodeId}`, stranger)).toMatchObject({
    code: 403,
  })
  const { list, total } = (
    await call<Rows<unknown>>('GET', `campaign/registrationPageList?nodeId=${original.nodeId}`, first)
  ).data!
  expect(total).toBe(original.registration)
  expect(list[0]).toMatchObject({ phone: expect.stringMatching(/^1\d{10}$/) })
})
