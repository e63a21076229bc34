/*
 * Drives the routes for demands, carts and bills over HTTP, and checks their answers along with
 * the records behind them. One server and one world serve all tests, so what a test changes stays
 * changed for those after it, and their order matters. Records are also altered directly in the
 * world, to let time pass or goods disappear without waiting. `shop` is the asking side and
 * `partner` handles what is asked, while other people are signed in where their rights differ.
 */
import { read, utils } from '@e965/xlsx'
import { readXlsx } from 'hucre/xlsx'
import { beforeAll, expect, test } from 'vitest'
import { logisticsOf, subtotalOf, unitPrice } from '#contract/quotes'
import type { ConsultedProduct } from '#contract/records/chat'
import type { ChildDemandEntry, DeliveryAddress, ParentDemand, ProjectMaterial } from '#contract/records/demand'
import type { NoticeMessage } from '#contract/records/platform'
import type { ProductDetail } from '#contract/records/product'
import type { QuotedGoods } from '#contract/records/quote'
import type { Rows } from '#contract/records/rows'
import { here } from '../../http/addresses'
import { servicesForTests } from '../../servicesForTests'
import { ask, type Person, signedIn } from '../../testClient'
import { runningDemand } from './needs'
import { quotedGoods } from './quotes/quotedProducts'

const services = servicesForTests()
let shop: Person
let partner: Person

beforeAll(async () => {
  shop = await signedIn(services.url, '13800000001', 2)
  partner = await signedIn(services.url, '13800000005', 1)
})

/**
 * Posts as the shop unless someone else is passed. Refusals are returned like any other answer,
 * which lets a test compare codes such as 403 and 500.
 */
const post = async <T>(path: string, body: object, { login } = shop) => {
  const { code, message, data } = await ask<T>(`${services.url}/api/front${path}`, 'POST', login, body)
  // The `!` only quiets the type checker. A refused call may bring no data, so `detail` further
  // down still reads it with `?.`.
  return { code, message, data: data! }
}

test('what a shop asks for is quoted, and lies in the cart until the last fen agrees', async () => {
  const { world } = services
  const projectId = world.selected.get(shop.id)!.projectId
  const { data: bill } = await post<Rows<ProjectMaterial>>('/project/materials/getProjectMaterialsPage', {
    projectId,
    space: '书房',
    limit: 100,
  })
  expect(bill.total).toBeGreaterThan(30)
  // Only rows with a category and no enquiry yet can be released here. One local row and three
  // others are picked, because the two kinds must not go into the same request.
  const free = bill.list.filter(({ productCategory, isEnquiryStatus }) => productCategory && !isEnquiryStatus)
  const [local] = free.filter(({ productCategory }) => productCategory?.startsWith('LOCAL'))
  const chosen = free.filter(({ productCategory }) => !productCategory?.startsWith('LOCAL')).slice(0, 3)

  const city = { province: '浙江省', city: '杭州市', provinceId: 1, cityId: 2 }
  const written = { detail: '望江路 1 号', realName: '林书瑶', phone: '13800000001', isDefault: true }
  const edit = (id: number | undefined, address: object) =>
    post<DeliveryAddress>('/address/edit', { ...written, id, address })
  // The address is saved with a district and then edited without one. The exact comparison below
  // fails if the old `district` or `districtId` is still there, so an edit has to replace the
  // address and not merge into it.
  const { data: before } = await edit(undefined, { ...city, district: '上城区', districtId: 3 })
  // Some cities have no districts.
  const { data: address } = await edit(before.id, city)
  expect(address).toEqual({ ...written, ...city, id: before.id, userId: shop.id })
  const release = (rows: ProjectMaterial[]) =>
    post('/project/demand/rel/pcReleaseDemand', {
      projectId,
      materialsIds: rows.map(({ id }) => id),
      addressId: address.id,
      efficaciousTime: 3,
    })
  // One local row spoils the whole request. That the other three are not taken halfway shows in
  // the next line, where the same three are released with success.
  expect(await release([...chosen, local!])).toMatchObject({ code: 500, message: '请选择平台询价类的产品' })
  expect(await release(chosen)).toMatchObject({ code: 200 })
  // A material whose demand is still running can't be asked for a second time, even alone.
  expect(await release(chosen.slice(0, 1))).toMatchObject({ code: 500 })

  const running = { enquiryStatus: '1', page: 1, limit: 10 }
  const seen = await post<Rows<ChildDemandEntry>>('/child/demand/agentChildDemandPage', running, partner)
  // The page lists the latest demands first, so the first entry is the one just released, with its
  // three materials.
  const [entry] = seen.data.list
  expect(entry).toMatchObject({ enquiryNumber: 3, childRealName: '林书瑶' })

  const child = world.childDemands.get(entry!.childDemandId)!
  // Makes the demand a minute older in place of waiting for its quotes, which the requests below
  // then find.
  world.childDemands.change(child, { createdAt: child.createdAt - 60_000 })
  // Nobody has to look at the quotes to hear of them.
  const news = `${services.url}/api/front/message/page?page=1&limit=1`
  // With a limit of 1 only the newest notice comes back. Its `resourceId` joins the ids of the
  // demand and the child demand with a comma.
  expect((await ask<Rows<NoticeMessage>>(news, 'GET', shop.login)).data!.list).toMatchObject([
    { title: '需求有新的报价', resourceId: `${child.demandId},${child.id}` },
  ])
  const question = { projectId, quoteTypeList: [1], deleteFlag: false, limit: 100 }
  const cart = await post<Rows<QuotedGoods>>('/product/child/demand/queryProjectProductChild', question)
  // The cart may hold quotes for other demands of the project, so only those for this child are
  // compared. Both lists of names are sorted, as their order is not what is tested.
  const quoted = cart.data.list.filter(({ childDemandId }) => childDemandId === child.id)
  expect(quoted.map(({ storeProductResponse }) => storeProductResponse.storeName).toSorted()).toEqual(
    chosen.map(({ productName }) => productName).toSorted(),
  )

  const exported = await post<{ fileName: string }>('/product/child/demand/exportQuote', question)
  const file = await fetch(exported.data.fileName)
  const [sheet] = (await readXlsx(new Uint8Array(await file.arrayBuffer()))).sheets
  // The sum is taken over the one page that was fetched, so the cart has to fit into its limit of
  // 100 for this to agree with the export, which isn't paged.
  const sum = cart.data.list.reduce((total, goods) => total + subtotalOf(goods), 0)
  // Two rows more than there are goods: the head and the total.
  expect(sheet?.rows).toHaveLength(cart.data.total + 2)
  // The last cell of the last row is the total. It is rounded to two decimals while `sum` is not,
  // so they are compared to that precision.
  expect(sheet?.rows.at(-1)?.at(-1)).toBeCloseTo(sum, 2)

  // Once its end lies in the past the demand no longer runs, and the materials refused above can
  // be released again.
  world.childDemands.change(child, { endsAt: Date.now() - 1 })
  expect(await release(chosen)).toMatchObject({ code: 200 })
})

test('a price changed for a project holds wherever that project shows it, and nowhere else', async () => {
  const { world, url } = services
  const { projectId } = world.selected.get(shop.id)!
  // Fetches the cart anew on each call, so that every check sees the prices as they stand after
  // the change before it.
  const cart = async () => {
    const question = { projectId, quoteTypeList: [6], deleteFlag: false, limit: 100 }
    const { data } = await post<Rows<QuotedGoods>>('/product/child/demand/queryProjectProductChild', question)
    return data.list
  }
  const [first] = await cart()
  const { skuId, productId } = first!
  const { wholesalePrice, price } = world.products.get(productId)!.versions[0]
  // The 20 and 5 points below take 25 of 100, which leaves 0.75 of the price for the wholesale
  // price. At 100 that makes 133.33, rounded up to 134.
  const alterPrice = Math.ceil(wholesalePrice / 0.75)
  const points = { smallAddPoint: 20, localAddPoint: 5 }
  const terms = { projectId, storeProductId: productId, skuId, alterPrice, ...points, freightAmount: 66 }
  const path = '/store/inquiry/product/updateWholesaleProduct'
  // With 95 and 5 points the shares come to 100 and leave nothing to divide the wholesale price
  // by, so the terms are refused.
  expect(await post(path, { ...terms, smallAddPoint: 95 })).toMatchObject({ code: 500 })
  // Nobody sets the price itself.
  expect(await post(path, { ...terms, alterPrice: 1 })).toMatchObject({ code: 500 })
  expect(await post(path, terms)).toMatchObject({ code: 200 })
  const [changed] = await cart()
  expect(unitPrice(changed!)).toBe(alterPrice)
  expect(logisticsOf(changed!.storeProductResponse, 'freightAmount')).toBe(66)
  // An empty freight takes the earlier 66 back, and the cart then reads it as 0.
  expect(await post(path, { ...terms, freightAmount: '' })).toMatchObject({ code: 200 })
  expect(logisticsOf((await cart())[0]!.storeProductResponse, 'freightAmount')).toBe(0)

  const asked = { productIdList: [productId], lxuUid: shop.id }
  const told = await ask<ConsultedProduct[]>(`${url}/specmsg/getProductDetailList`, 'POST', shop.cookie, asked)
  // The chat's product list has to show the changed price as well. This route answers with
  // `result` where the others use `data`.
  expect(told.result?.[0]?.productInfo.price).toBe(alterPrice)
  const shown = await ask<ProductDetail>(`${url}/api/front/product/detail/${productId}`, 'GET', shop.login)
  // The mall itself still shows both prices as they were read before the change, so the new one
  // stays with the project.
  expect(Object.values(shown.data!.productValue)[0]).toMatchObject({ price, wholesalePrice })
})

test('goods that have left the shelves stand in the budget, marked, and not in its sum', async () => {
  const { quotes, products } = services.world
  const { projectId } = services.world.selected.get(shop.id)!
  // Two entries of different products are needed here: if they shared one, taking the first off
  // the shelves would take off the second too.
  const [gone, sold] = quotes.where((quote) => quote.projectId === projectId && quote.quoteType === 5)
  products.change(products.get(gone!.productId)!, { isShow: 0 })
  // No types and no `deleteFlag` are sent, so the two ids alone decide what is exported.
  const question = { projectId, productChildDemandRelIds: [gone!.id, sold!.id] }
  const { data } = await post<{ fileName: string }>('/product/child/demand/exportQuote', question)
  const { Sheets } = read(await (await fetch(data.fileName)).arrayBuffer())
  // The first row of the sheet gives the keys, which is why the columns are read by their Chinese
  // heads below.
  const rows = utils.sheet_to_json<Record<string, unknown>>(Object.values(Sheets)[0]!)
  const subtotal = subtotalOf(quotedGoods(services.world, sold!)!)
  // Three rows come back for two goods, since the total is one of them. The total has no state and
  // equals the one subtotal that counts, hence the same pair twice, and sorting puts the marked
  // row last.
  expect(rows.map(({ 状态: state, 小计: cost }) => [state, cost]).toSorted()).toEqual([
    ['', subtotal],
    ['', subtotal],
    ['已下架', 0],
  ])
})

test('a demand is shown to those whom it concerns, corrected by them, and ended by who leads it', async () => {
  const { world, url } = services
  // The phone number is that of `partner`, signed in with another last argument. What the two may
  // do differs: this one is refused the platform's demand that `partner` can end.
  const store = await signedIn(url, '13800000005', 0)
  const running = (quoteType: number) =>
    world.childDemands.find((child) => child.quoteType === quoteType && child.endsAt > Date.now())!
  const [ofPlatform, nearby] = [running(1), running(2)]
  // Boils an answer down to its code, the number of lines and the number of quotes on them. A
  // refusal without data gives zeros for both.
  const detail = async (child: typeof nearby, who = shop) => {
    const flags = { isQueryChildDemand: true, isQueryMaterials: true, isQueryProduct: true }
    const asked = { parentDemandId: child.demandId, childDemandIds: [child.id], ...flags }
    const { code, data } = await post<ParentDemand>('/project/demand/rel/getDetail', asked, who)
    const lines = data?.childDemandList?.[0]?.childDemandMaterialsRels ?? []
    return [code, lines.length, new Set(lines.flatMap((line) => line.productChildDemandRelList ?? [])).size]
  }
  const count = nearby.needIds.length
  // Quotes know their line and not their child demand, so the way leads through `demandLines`.
  const own = world.quotes.where(({ lineId, orgId }) => {
    return orgId === nearby.orgId && world.demandLines.get(lineId ?? 0)?.childDemandId === nearby.id
  }).length
  expect(await detail(nearby)).toEqual([200, count, count])
  // The store sees all lines of a demand it is asked for, but only the quotes of its own
  // organisation, while the shop above sees them all.
  expect(await detail(nearby, store)).toEqual([200, count, own])
  expect(await detail(ofPlatform, store)).toEqual([403, 0, 0])

  const end = ({ id }: typeof nearby, { login }: typeof shop) =>
    ask(`${url}/api/front/child/demand/overEnquiry/${id}`, 'GET', login)
  // Being asked is enough to read the demand, yet not to end it.
  expect(await end(nearby, store)).toMatchObject({ code: 403 })
  expect(await end(ofPlatform, partner)).toMatchObject({ code: 200 })
  // Ending is not repeatable: the second call finds the demand no longer running.
  expect(await end(ofPlatform, partner)).toMatchObject({ code: 500 })

  const need = world.needs.get(ofPlatform.needIds[0]!)!
  // `materials` is left out on purpose. A correction replaces the whole record, so the field must
  // be gone at the end of the test.
  const { materials: _, ...sent } = { ...need, productDemand: '可拆洗' }
  const correct = (change: object, who: typeof shop) =>
    post('/project/materials/updateMaterials', { ...sent, ...change }, who)
  expect(await correct({}, store)).toMatchObject({ code: 403 })
  // The material already has quotes, and these were given for its category, which therefore can't
  // change.
  expect(await correct({ productCategory: 'TILE' }, partner)).toMatchObject({ code: 500 })
  // The price is sent as text and must be stored as the number 88.5. The length of 1 is accepted
  // but has no effect, because the material comes from a scene.
  expect(await correct({ price: '88.5', length: 1 }, partner)).toMatchObject({ code: 200 })
  // Scenes say how large their objects are; all else that is left out is gone.
  const { vrUuid, unit, length } = need
  const corrected = world.needs.get(need.id)
  expect(corrected).toMatchObject({ vrUuid, unit, length, price: 88.5 })
  expect(corrected).not.toHaveProperty('materials')
})

test('whoever is asked nearby hears of it, and whoever has asked hears of the quote', async () => {
  const { world, url } = services
  const store = await signedIn(url, '13800000005', 0)
  const { projectId } = world.selected.get(shop.id)!
  // The material must have no running demand, or its release would be refused and nobody would be
  // told of anything.
  const need = world.needs.find(
    (row) => row.projectId === projectId && row.productCategory === 'LOCAL_WINDOW' && !runningDemand(world, row),
  )!
  const addressId = world.addresses.find(({ userId }) => userId === shop.id)!.id
  const terms = { efficaciousTime: 1, number: 1, quoteType: 2, addRequestList: [] }
  // The local release nests two requests: what is asked for and where, and the terms under which
  // it goes out.
  await post('/project/demand/rel/pcLocalReleaseDemand', {
    pcReleaseDemandRequest: { projectId, materialsIds: [need.id], addressId },
    shareRecordAddRequest: terms,
  })
  // Finding a running demand for the material now is what shows that the release worked, as its
  // answer isn't checked.
  const { demandId, id } = runningDemand(world, need)!
  const newest = async ({ login }: Person) =>
    (await ask<Rows<NoticeMessage>>(`${url}/api/front/message/page?page=1&limit=1`, 'GET', login)).data?.list[0]
  const resourceId = `${demandId},${id}`
  expect(await newest(store)).toMatchObject({ title: '收到新需求', resourceId })

  // A quote is tied to a line of the demand and not to the demand itself, so the line has to be
  // found before the store can answer.
  const line = world.demandLines.find(({ childDemandId }) => childDemandId === id)!
  const quote = { id: null, storeName: '铝窗', buyType: 4, childMaterialsRelId: line.id, attrValue: [{ price: 760 }] }
  await post('/store/inquiry/product/save', quote, store)
  expect(await newest(shop)).toMatchObject({ title: '需求有新的报价', resourceId })
})

test('an exported bill leaves out what is not known of a material', async () => {
  const { needs, selected, exportTasks } = services.world
  const { projectId } = selected.get(shop.id)!
  const need = needs.where((one) => one.projectId === projectId)[0]!
  const [known, unknown] = [
    { price: 80, length: 600 },
    { price: undefined, length: undefined },
  ]
  // Gives the material the facts and a name that no other has, exports by that name, and returns
  // the two cells in question. The file is taken from the newest task in the world, which spares
  // the test the seconds that the route would hold it back.
  const rowWith = async (facts: object) => {
    needs.change(need, { width: undefined, height: undefined, productName: '唯一的柜子', ...facts })
    const question = { projectId, productName: '唯一的柜子' }
    await ask(`${services.url}/codesign/materials/exportMaterials`, 'POST', shop.cookie, question)
    // The stored address starts with `here`, which is swapped for the address of the test server
    // before the file can be fetched.
    const file = await fetch(exportTasks.all().at(-1)!.result.replace(here, services.url))
    const [sheet] = (await readXlsx(new Uint8Array(await file.arrayBuffer()))).sheets
    const [head = [], row = []] = sheet!.rows
    // Columns are found by their head, so the test survives a new order. Cells that are absent
    // come out as empty text.
    return ['物料尺寸', '意向价格'].map((column) => row[head.indexOf(column)] || '')
  }
  // One known measure is enough for a size, with the others as 0, while none at all leaves the
  // cell empty.
  expect(await rowWith(known)).toEqual(['600mm*0mm*0mm', 80])
  expect(await rowWith(unknown)).toEqual(['', ''])
})

test('managers read the bill and the cart of a project that they look over, and change neither', async () => {
  const { world, url } = services
  const { projectId } = world.selected.get(shop.id)!
  const project = world.projects.get(projectId)!
  const manager = await signedIn(url, '13800000003', 2)
  const supplier = await signedIn(url, '13800000004')
  // Takes the manager out of the project's assistants, so that whatever can still be read comes
  // from looking over the project.
  world.projects.change(project, { assistIds: project.assistIds.filter((id) => id !== manager.id) })
  const need = world.needs.find((row) => row.projectId === projectId)!
  const quote = world.quotes.find((row) => row.projectId === projectId)!
  const [file] = project.materialList
  // Adds an entry with an id of its own to the list, so that the refresh further down meets
  // something new. The number of needs must stay the same when a manager calls it.
  world.projects.change(project, { materialList: [...project.materialList, { ...file!, dmId: 99_999_999 }] })

  const cart = '/product/child/demand/queryProjectProductChild'
  for (const path of ['/project/materials/getProjectMaterialsPage', cart, `${cart}Count`]) {
    // Compares the whole answers, so the manager has to see just what the shop sees.
    expect(await post(path, { projectId }, manager)).toEqual(await post(path, { projectId }))
    expect(await post(path, { projectId }, supplier)).toMatchObject({ code: 403 })
  }
  const call = async (method: string, path: string, body?: object) =>
    (await ask(`${url}/api/front${path}`, method, manager.login, body)).code
  const before = world.needs.size
  expect(await call('GET', `/project/materials/refreshVRMaterials/${projectId}`)).toBe(200)
  expect(world.needs.size).toBe(before)

  const sku = { projectId, storeProductId: quote.productId, skuId: quote.skuId }
  const added = { productCategory: 'TILE', productDemand: '-', productName: '-' }
  // The bodies are complete enough to pass the shape checks, so that the 403 comes from the rights
  // and not from a malformed request.
  const changes: [method: string, path: string, body?: object][] = [
    ['POST', '/project/materials/addMaterials', { ...added, projectId }],
    ['POST', '/project/materials/updateMaterials', { ...added, id: need.id }],
    ['GET', `/project/materials/insertStoreAlterPrice/${projectId}`],
    ['POST', '/store/inquiry/product/saveWholesaleProduct', sku],
    ['POST', '/store/inquiry/product/updateWholesaleProduct', { ...sku, alterPrice: 1, remark: '-' }],
    ['GET', `/product/child/demand/updateProductQuantity?id=${quote.id}&quantity=2`],
    ['DELETE', `/product/child/demand/deleteProjectProductById/${quote.id}`],
  ]
  // The path is compared along with the code, so a failure names the route that let the manager
  // through.
  for (const [method, path, body] of changes) expect([path, await call(method, path, body)]).toEqual([path, 403])
})
