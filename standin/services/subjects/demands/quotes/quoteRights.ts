import type { World } from '../../../world'
import type { User } from '../../account/records'
import { isMember } from '../../projects/owned'
import { concerns, leads } from '../needs'
import type { Quote } from '../records'

/** The demand that a quote answers. */
export const demandOf = ({ demandLines, childDemands }: World, { lineId = 0 }: Quote) =>
  childDemands.get(demandLines.get(lineId)?.childDemandId ?? 0)

/** Who leads a demand sees all quotes for it, others see their own. */
export function maySee(world: World, me: User) {
  const isTheirs = concerns(world, me)
  const isLed = leads(world, me)
  return (quote: Quote) => {
    const demand = demandOf(world, quote)
    if (quote.orgId && quote.orgId === me.orgId) return true
    if (demand && isTheirs(demand)) return isLed(demand)
    const project = world.projects.get(quote.projectId)
    return Boolean(quote.delivered && project && isMember(me)(project))
  }
}
