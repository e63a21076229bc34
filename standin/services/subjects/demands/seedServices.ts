/*
 * Fills the world with a quotable scene product, a delivery address and the settings that name
 * them, then with sample inquiries from a shop. The settings are the link between the two halves:
 * askForService reads the providers and the product back from the dictionary, so they must be
 * stored first. Inquiries that have a price go on from there to quoteService.
 */
import { drawn } from '../../http/addresses'
import type { World } from '../../world'
import { addItems } from '../platform/dictionaries'
import { makeProject } from '../projects/projectForm'
import { askForService } from './serviceDemands'
import { quoteService } from './quotes/quoting'

/** Scene services: who provides them, the product that their quotes begin with, and where their orders go. */
export function seedServices(world: World) {
  const { orgs, users, quotedProducts, addresses } = world
  const providers = orgs.where(({ shortName }) => ['绘影空间', '一境视觉', '见山影像'].includes(shortName))
  // The first match also lends its user to the address below; without a match or a user, userId
  // becomes 0.
  const [provider] = providers
  const product = quotedProducts.add({
    storeName: '绘境服务',
    image: drawn('rooms/21'),
    unitName: '项',
    sliderImage: JSON.stringify([21, 22, 23].map((room) => drawn(`rooms/${room}`))),
    buyType: 7,
    supplierBrandName: '绘影空间',
    isShow: 1,
    platformAddPoint: 20,
    smallAddPoint: 10,
    guideAddPoint: 0,
    attr: [{ id: 1, attrName: '规格', attrValues: '标准场景' }],
    attrValue: [
      {
        id: 900_001,
        suk: '标准场景',
        image: drawn('rooms/21'),
        cost: 2000,
        price: 2800,
        suggestPrice: 2800,
        otPrice: 3500,
      },
      { id: 900_002, suk: '全屋场景', image: drawn('rooms/22') },
      { id: 900_003, suk: '漫游视频', image: drawn('rooms/23') },
    ],
    content: `<p>由绘影空间的场景师按项目的户型与物料清单制作，可在绘境客户端中漫游。</p><p><img src="${drawn('rooms/22')}"></p><p>交付前提供一次修改；漫游视频含配乐与字幕。</p>`,
    storeProductExtend: { supplyDay: 30, customType: 2, freightAmount: 0, installAmount: 0 },
  })
  const address = addresses.add({
    id: 12,
    userId: users.find(({ orgId }) => orgId === provider?.id)?.id ?? 0,
    province: '浙江省',
    city: '杭州市',
    district: '滨江区',
    provinceId: 330000,
    cityId: 330100,
    districtId: 330108,
    detail: '江南大道 288 号 绘影空间交付中心',
    realName: '程予安',
    phone: '13800000012',
    isDefault: false,
  })
  // Provider ids are joined by commas, the form that providersOf splits again. If this ran after
  // seedInquiries, the inquiries would find no setting to read here.
  addItems(world, 'HX_SERVICE_PERMISSIONS', {
    HJ_SERVICE_PROVIDER: providers.map(({ id }) => id).join(),
    HJ_SERVICE_PRODUCT_ID: String(product.id),
    SERVICE_ADDRESS: String(address.id),
  })
  seedInquiries(world, address.id)
}

/** A shop that has scenes made: one demand is new, one was answered, one is over. */
function seedInquiries(world: World, addressId: number) {
  const { users } = world
  const shop = users.find(({ role }) => role === 'SMALL_ADMIN')
  const partner = users.find(({ role }) => role === 'PROCURE_ADMIN')
  const player = users.find(({ role }) => role === 'USERS')
  // Without all three roles nothing is added, not even the project.
  if (!shop || !partner || !player) return
  const project = makeProject(world, shop.id, {
    name: `绘境服务制作${shop.id}`,
    coverImageUrl: drawn('rooms/21'),
    type: 11,
    status: 4,
  })
  // Ages are in days, oldest first. Child demands end seven days after they were asked: the one
  // from 9 days ago ended 2 days ago, the one from 3 days ago has 4 days left, and 0.2 means 4.8
  // hours.
  const asked: [remark: string, serviceType: number, receiver: number, daysAgo: number, price?: number][] = [
    ['老客户的二期样板间，沿用一期的材质。', 2, player.id, 9, 3000],
    ['门店橱窗用，周末要换上。', 1, partner.id, 3, 2600],
    ['客厅朝南，希望看到傍晚的光线；家具按清单摆放。', 1, partner.id, 1],
    ['三代同堂的四居室，先做客厅与餐厅。', 2, player.id, 0.2],
  ]
  for (const [remark, serviceType, deliveryAccountUid, days, price] of asked) {
    const inquiry = { projectId: project.id, userId: shop.id, serviceType, remark, deliveryAccountUid, addressId }
    const children = askForService(
      world,
      { ...inquiry, demandName: '绘境服务标准场景' },
      Date.now() - days * 86_400_000,
    )
    // Only the first provider's child gets the price. The list is empty when no provider's
    // organisation was found.
    if (price && children[0]) quoteService(world, children[0], price)
  }
}
