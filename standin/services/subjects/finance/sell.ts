import { found, refuse } from '../../http/answers'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { isAssetOf } from '../library/skuView'
import { categoryNames } from '../publishing/categories'
import type { Material } from '../publishing/records'
import { book, cents, sumOf } from './balance'
import type { MaterialSale } from './records'

type Item = MaterialSale['items'][number]

/** What the platform keeps of a sale. */
const platformShare = 0.1
/** Buyers may complain for so long; then the income is the seller's. */
const settling = 3 * 86_400_000

/** A material at what it costs now. */
export const priced = ({ id, price }: Material): Item => ({ skuId: id, price })

/**
 * Sells materials at these prices: the owner has them from now on, the payer's balance pays, and whoever uploaded them
 * has an income in transit. Both are the buyer, unless it is said who. All of it happens, or a refusal tells why not.
 */
export function sell(world: World, buyer: User, items: Item[], { owner = buyer, payer = buyer } = {}) {
  const { store, materials, assets, materialOrders } = world
  if (!items.length) refuse('请选择素材')
  const goods = items.map(({ skuId, price }) => ({ ...found(materials.get(skuId), '素材'), price }))
  for (const { id, status } of goods) {
    if (status !== 'passed') refuse('该素材已下架')
    if (assets.find(isAssetOf(owner, id))) refuse('您已购买过该素材')
  }
  const amount = sumOf(items)
  return store.step(() => {
    const createTime = timeText()
    const order = materialOrders.add({
      userId: owner.id,
      buyerId: buyer.id,
      payerId: payer.id,
      items,
      amount,
      createTime,
    })
    const orderId = orderNumber(order)
    const bill = { type: 'pay_order', transactionType: 1, number: amount, linkId: orderId } as const
    if (amount && !book(world, payer.id, bill, buyer.id)) refuse('余额不足，请充值')
    for (const material of goods) {
      assets.add({
        userId: owner.id,
        orgId: owner.orgId,
        skuId: material.id,
        price: material.price,
        orderId,
        createTime,
      })
      earn(world, material, orderId)
    }
    return order
  })
}

/** Numbers by which buyers know an order of materials. */
export const orderNumber = ({ id }: { id: number }) => `SC${String(id).padStart(10, '0')}`

function earn(
  { incomes, users }: World,
  { id, goodsId, goodsName, categoryPath, pictures, price, ownerId }: Material,
  orderId: string,
) {
  const kept = cents(price * platformShare)
  const seller = users.get(ownerId)
  const shares = seller
    ? [
        { userId: seller.id, price: cents(price - kept) },
        { userId: 0, price: kept },
      ]
    : [{ userId: 0, price }]
  for (const share of shares) {
    if (!share.price) continue
    incomes.add({
      ...share,
      sourceType: 21,
      orderId,
      skuId: id,
      goodsId,
      productName: goodsName,
      cateName: categoryNames(categoryPath).join(','),
      image: pictures[0] ?? '',
      goodsLxuName: seller?.realName ?? '',
      payPrice: price,
      createTime: timeText(),
      settlesAt: Date.now() + settling,
    })
  }
}
