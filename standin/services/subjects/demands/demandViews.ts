/*
 * Shapes stored child demands and quotes for display by following their ids to the demand, user,
 * line and product. Both functions only read the world, and missing links become blanks or zeros.
 */
import type { ChildDemand as ShownChild, SupplierQuote } from '#contract/records/demand'
import type { World } from '../../world'
import { phoneOf } from '../account/views'
import { isRunning } from './needs'
import { quotedProduct } from './quotes/quotedProducts'
import type { ChildDemand, Quote } from './records'

/**
 * The fields of `service` are spread last, so one that shares a name with a field above would
 * replace it.
 */
export function childDemandView(world: World, child: ChildDemand): ShownChild {
  const creator = world.users.get(world.demands.get(child.demandId)?.userId ?? 0)
  return {
    id: child.id,
    childDemandCode: child.code,
    demandType: child.type,
    enquiryStatus: isRunning(child) ? 1 : 2,
    createRealName: creator?.realName ?? '',
    createLxuUid: creator?.id ?? 0,
    createPhone: phoneOf(world, creator),
    ...child.service,
  }
}

/** What a supplier has quoted, as a line of a material's quotes. */
export function supplierQuoteView(world: World, quote: Quote): SupplierQuote | undefined {
  // Without a product to show the result is undefined, and the caller has to drop it, as the list
  // of a demand's lines does with `flatMap`.
  const product = quotedProduct(world, quote)
  const line = world.demandLines.get(quote.lineId ?? 0)
  return (
    product && {
      id: quote.id,
      productId: quote.productId,
      parentDemandId: world.childDemands.get(line?.childDemandId ?? 0)?.demandId ?? 0,
      deliveryStatus: quote.delivered ? 2 : 1,
      storeProductInfoResponse: product,
    }
  )
}
