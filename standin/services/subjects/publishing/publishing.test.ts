/*
 * Runs the life of goods through the HTTP routes: draft, audit, libraries, taking down, publishing
 * again and deletion after a sale. Each test signs in several people through `as` and then checks
 * what each of them gets for the same goods. The steps within a test build on one another, so
 * their order matters.
 */
import { expect, test } from 'vitest'
import type { TokenPair } from '#contract/records/account'
import type { GoodsCard, ManagedGoods, PurchasedGoods } from '#contract/records/goods'
import type { MallRows } from '#contract/records/rows'
import { servicesForTests } from '../../servicesForTests'
import { ask, signedIn } from '../../testClient'

/**
 * Both tests use this one instance, so goods left by the first are still there in the second.
 */
const services = servicesForTests()

/**
 * The phone gives a cookie, which the path in `signIn` trades for an access token. One phone can
 * thus act on the store's, the manager's or the buyer's side.
 */
async function as(phone: string, signIn: string) {
  const { cookie } = await signedIn(services.url, phone)
  const { result } = await ask<TokenPair>(services.url + signIn, 'POST', cookie)
  const headers = { accesstoken: result?.accessToken ?? '' }
  return <T>(method: string, path: string, body?: unknown) => ask<T>(services.url + path, method, headers, body)
}

test('goods go from a draft over the audit into the libraries, out of one alone, and back when they are published again', async () => {
  const seller = await as('13800000004', '/store/lxu/storeLogin')
  const auditor = await as('13800000008', '/manager/lxu/managerLogin')
  // The seller's phone again, but through the managers' sign-in; deciding must still fail for it.
  const intruder = await as('13800000004', '/manager/lxu/managerLogin')
  // Asks without any headers, so it counts what a visitor who isn't signed in would find.
  const listed = async (library: string) => {
    const path = `/buyer/goods/goods/es?keyword=试装沙发&${library}=1`
    return (await ask<MallRows<GoodsCard>>(services.url + path, 'GET')).result?.total
  }
  const form = {
    goodsName: '木语 试装沙发',
    categoryPath: '1731520647812050945,1731520647812051100',
    price: '9.9',
    goodsGalleryList: ['a.png'],
    brandName: '木语',
    publicLibrary: 1,
    brandLibrary: 1,
    draft: true,
  }
  const { result: goodsId } = await seller<string>('POST', '/store/goods/goods/create', form)
  const decide = (who: typeof seller) => who('PUT', `/manager/goods/goods/${goodsId}/auth?authFlag=PASS`)

  // A draft is for nobody to decide on.
  expect(await decide(auditor)).toMatchObject({ code: 500 })
  await seller('PUT', `/store/goods/goods/upGoodsIds?goodsId=${goodsId}&type=0`)
  // The form has already set the flag to 1, yet waiting goods must not show in the library.
  expect(await listed('publicLibrary')).toBe(0)
  expect(await decide(intruder)).toMatchObject({ code: 403 })
  expect(await decide(auditor)).toMatchObject({ code: 200 })
  expect(await listed('publicLibrary')).toBe(1)

  // `queryLibrary=1` makes the row's `goodsSkuId` end in '-1', which tells the next call to clear
  // the public library alone.
  const own = await seller<MallRows<ManagedGoods>>('GET', '/store/goods/goods/list?goodsName=试装沙发&queryLibrary=1')
  expect(own.result?.records).toMatchObject([
    { id: goodsId, authFlag: 'PASS', marketEnable: 'UPPER', publicLibrary: 1 },
  ])
  await seller('PUT', `/store/goods/goods/underGoodsSkuId?goodsSkuId=${own.result?.records[0]?.goodsSkuId}`)
  const places = async () => [await listed('publicLibrary'), await listed('brandLibrary')]
  expect(await places()).toEqual([0, 1])

  await seller('PUT', `/store/goods/goods/underOriginalGoodsId?goodsId=${goodsId}`)
  expect(await places()).toEqual([0, 0])
  // Goods that were taken down go through the audit again. The flags outlived that, so the brand
  // library lists them once more, while the public one, cleared before, stays at 0.
  await seller('PUT', `/store/goods/goods/upGoodsIds?goodsId=${goodsId}&type=0`)
  await decide(auditor)
  expect(await places()).toEqual([0, 1])
})

test('what was bought stays with its buyers when it is deleted, and is gone for everybody else', async () => {
  const { materials, users } = services.world
  const seller = await as('13800000004', '/store/lxu/storeLogin')
  // The last of the others is the seller's own phone on the buyer's side, so not even the owner
  // can buy or open the goods once deleted.
  const [buyer, ...others] = await Promise.all(
    ['13800000001', '13800000002', '13800000004'].map((phone) => as(phone, '/buyer/lxu/checkMemberAndAutoLogin')),
  )
  const {
    id: goodsSkuId,
    goodsId,
    goodsName,
  } = materials.find(
    ({ ownerId, status, price }) => users.get(ownerId)?.role === 'SUPPLIER_ADMIN' && status === 'passed' && price > 0,
  )!
  const buy = async (who: typeof seller) => (await who('POST', '/buyer/asset/buyOption', { goodsSkuId })).code
  expect(await buy(buyer!)).toBe(31_019)
  // Passed goods can't be deleted directly: deletion takes only drafts, refused goods and those
  // taken down.
  await seller('PUT', `/store/goods/goods/underOriginalGoodsId?goodsId=${goodsId}`)
  expect(await seller('PUT', `/store/goods/goods/deleteGoodsByIds?goodsId=${goodsId}`)).toMatchObject({ code: 200 })

  const sku = `/buyer/goods/goods/sku/${goodsId}/${goodsSkuId}`
  // The purchase made the deletion keep the record, so its buyer still opens it by SKU.
  expect(await buyer!('GET', sku)).toMatchObject({ code: 200, result: { isBuyAsset: true, data: { goodsName } } })
  const owned = await buyer!<MallRows<PurchasedGoods>>('POST', '/buyer/asset/listByPage', { goodsId: String(goodsId) })
  expect(owned.result?.records).toMatchObject([{ name: goodsName }])

  for (const other of others) expect([await buy(other), (await other('GET', sku)).code]).toEqual([500, 500])
  // The search also matches a whole goods number, so a total of 0 means the goods are hidden from
  // their seller too.
  const list = `/store/goods/goods/list?goodsName=${goodsId}`
  expect((await seller<MallRows<ManagedGoods>>('GET', list)).result?.total).toBe(0)
  const publish = `/store/goods/goods/upGoodsIds?goodsId=${goodsId}&type=0`
  // `managed` treats deleted goods as unknown, so they can't be sent back to the audit.
  expect(await seller('PUT', publish)).toMatchObject({ message: '素材不存在' })
})
