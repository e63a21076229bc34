import type { World } from '../../world'
import { firstUserId } from '../account/records'

export const after = ['projects', 'mall']

/** A few products for the project that the first user works on. */
export function seed({ cart, products, selected }: World) {
  const projectId = selected.get(firstUserId)?.projectId
  if (!projectId) return
  for (const { id, buyType } of products.all().slice(0, 24)) {
    cart.add({ projectId, productId: id, skuId: id, quoteType: buyType === 2 ? 5 : 6, quantity: 1, deleteFlag: false })
  }
}
