/*
 * Shows the quotes given for materials and the demands behind them, and marks quotes as delivered.
 * What comes back depends on the caller: the list leaves out quotes that maySee turns down, while
 * the routes for a single record pass a rule to allowed.
 */
import type { ParentDemand } from '#contract/records/demand'
import { allowed } from '../../../http/allowed'
import { refuse } from '../../../http/answers'
import { get } from '../../../http/routes'
import type { World } from '../../../world'
import { childDemandView, supplierQuoteView } from '../demandViews'
import { concerns } from '../needs'
import { demandOf, maySee } from './quoteRights'
import { answerDemands } from './suppliers'

/** The quotes for a material, and the demands that they answer. */
export default function quoteRecords(world: World) {
  const { quotes, demands, childDemands } = world
  return [
    get('/api/front/product/child/demand/queryProductByChildMaterialsRelIds', (call) => {
      // Runs before the quotes are read, so that answers it adds are in this same reply.
      answerDemands(world)
      const lines = call.list('childMaterialsRelIds').map(Number)
      const isSeen = maySee(world, call.me)
      // The uid only switches the filter on: its value isn't compared, and the caller's own
      // organisation decides.
      const isOwn = ({ orgId }: { orgId?: number }) => !call.query.uid || orgId === call.me.orgId
      return quotes
        .where((quote) => lines.includes(quote.lineId ?? 0) && isSeen(quote) && isOwn(quote))
        .flatMap((quote) => supplierQuoteView(world, quote) ?? [])
    }),
    get('/api/front/product/child/demand/deliveryStatus/:id', (call) => {
      const { me } = call
      const quote = allowed(quotes.get(call.id()), {
        what: '报价',
        // A SMALL_ADMIN is turned away even when the demand lies with their own organisation.
        by: (quote) => me.role !== 'SMALL_ADMIN' && demandOf(world, quote)?.orgId === me.orgId,
      })
      if (quote.delivered) refuse('该报价已交付')
      // Delivery also widens maySee: members of the quote's project may then see it.
      quotes.change(quote, { delivered: true })
    }),
    get('/api/front/project/demand/rel/getParentDemandRel/:id', (call): ParentDemand => {
      const { id, projectId, source, address } = allowed(demands.get(call.id()), {
        what: '需求',
        by: ({ id }) => childDemands.where(({ demandId }) => demandId === id).some(concerns(world, call.me)),
      })
      return { id, projectId, demandSource: source, userAddress: address }
    }),
    get('/api/front/child/demand/getChildDemandDetail/:id', (call) =>
      childDemandView(world, allowed(childDemands.get(call.id()), { what: '需求', by: concerns(world, call.me) })),
    ),
  ]
}
