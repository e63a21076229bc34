import { beforeAll, expect, test } from 'vitest'
import type { BrandGoodsTag, SystemTag } from '#contract/records/category'
import type { Rows } from '#contract/records/rows'
import { servicesForTests } from '../../servicesForTests'
import { ask, type Person, signedIn } from '../../testClient'

const services = servicesForTests()
let own: Person
let other: typeof own
beforeAll(async () => {
  own = await signedIn(services.url, '13800000004')
  other = await signedIn(services.url, '13800000004', 1)
})

const tag = (method: string, action: string, body?: object, { admin } = own) =>
  ask<Rows<SystemTag>>(`${services.url}/api/admin/system/tag/${action}`, method, admin, body)
const offered = async (brandName: string) => {
  const address = `${services.url}/api/front/system/tag/getTagByBrandName?brandName=${encodeURIComponent(brandName)}`
  return (await ask<BrandGoodsTag[]>(address, 'GET', own.login)).data!
}

test('what a brand changes about its classes is what its goods are sorted by, and others have no say in it', async () => {
  const label = { name: '山居系列', sort: 9, state: true, status: 1, supplierBrandId: 1 }
  expect((await tag('POST', 'save', label, other)).code).toBe(403)
  expect((await tag('POST', 'save', label)).code).toBe(200)
  const [first] = await offered('木语')
  expect(first).toMatchObject({ name: '山居系列', status: true })
  const { id } = first!
  await tag('POST', 'save', { name: '石灯', sort: 0, status: 1, parentId: id })
  const listed = (await tag('GET', 'list?keyword=石灯&page=1&limit=20&currentUserFlag=true')).data!
  expect(listed).toMatchObject({ total: 1, list: [{ id, supplierBrandName: '木语' }] })
  const child = listed.list[0]!.subTagList![0]!
  expect(child).toMatchObject({ name: '石灯', parentTagName: '山居系列' })
  expect((await tag('POST', 'save', { name: '灯芯', sort: 0, status: 1, parentId: child.id })).message).toContain(
    '两级',
  )

  // Bound to another brand, it takes those below it along.
  const update = `update?id=${id}&suggestBo=false`
  await tag('POST', update, { ...label, supplierBrandId: 2, status: false })
  expect((await offered('木语')).map(({ name }) => name)).not.toContain('石灯')
  expect((await offered('拾木')).filter(({ name }) => /山居|石灯/.test(name))).toMatchObject([
    { name: '山居系列', status: false },
    { name: '石灯', status: true },
  ])
})

test('only what is out of use and holds nothing is deleted', async () => {
  const remove = async (id: number) => (await tag('DELETE', `delete?id=${id}`)).code
  const turnOff = (id: number) => {
    const { brandId: supplierBrandId, ...label } = services.world.brandLabels.get(id)!
    return tag('POST', `update?id=${id}&suggestBo=false`, { ...label, supplierBrandId, status: false })
  }
  expect(await remove(311)).toBe(500)
  await turnOff(310)
  expect(await remove(310)).toBe(500)
  for (const id of [311, 312, 313]) {
    await turnOff(id)
    expect(await remove(id)).toBe(200)
  }
  expect(await remove(310)).toBe(200)
  expect((await offered('和橡')).map(({ name }) => name)).not.toContain('经典系列')
})
