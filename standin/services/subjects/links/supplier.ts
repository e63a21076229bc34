/*
 * Shows an inquiry to a supplier who has its code, and turns the prices sent back into quotes.
 * `supplierPage` names each input after its line's id, and `quoteThrough` reads the prices by the
 * same ids. Both ask `isOver` first, so a closed inquiry shows a notice and takes no prices.
 */
import { html } from 'hono/html'
import { refuse } from '../../http/answers'
import type { World } from '../../world'
import type { DemandLine } from '../demands/records'
import { isRunning } from '../demands/needs'
import { tellOfQuotes } from '../demands/news'
import { quoteFor } from '../demands/quotes/suppliers'
import type { Share } from './records'
import { shareStatusOf } from './shareView'

/** What is asked for: some lines of a demand, or all of them. */
const linesOf = ({ demandLines }: World, { lineIds, childDemandId }: Share) =>
  demandLines.where((line) => (lineIds ? lineIds.includes(line.id) : line.childDemandId === childDemandId))
/**
 * One running line keeps the inquiry open. With `number` 5, the fifth submission closes it.
 */
const isOver = (world: World, share: Share) =>
  shareStatusOf(world, share) !== 1 ||
  (share.submissions ?? 0) >= share.number ||
  !linesOf(world, share).some((line) => runs(world, line))

/**
 * A line whose demand cannot be found counts as ended.
 */
function runs({ childDemands }: World, { childDemandId }: DemandLine) {
  const demand = childDemands.get(childDemandId)
  return Boolean(demand && isRunning(demand))
}

/** A supplier without an account names what it asks for one or several of them. */
export function quoteThrough(world: World, share: Share, prices: Record<string, unknown>) {
  // The page says so.
  if (isOver(world, share)) return
  // Lines left blank are skipped, since an empty field converts to 0; text that is no number gives
  // NaN and fails the comparison too.
  const quoted = linesOf(world, share).filter(({ id }) => Number(prices[id]) > 0)
  if (!quoted.length) refuse('请填写报价')
  for (const line of quoted) quote(world, line, Number(prices[line.id]))
  // The platform's partner looks at them first and passes them on.
  const demand = world.childDemands.get(quoted[0]!.childDemandId)
  if (demand?.type === 2) tellOfQuotes(world, demand)
  // A submission counts once, however many lines it prices.
  world.shares.change(share, { submissions: (share.submissions ?? 0) + 1 })
}

function quote(world: World, line: DemandLine, price: number) {
  const demand = world.childDemands.get(line.childDemandId)
  // Needed besides `isOver`, which is content with one running line: a price for a line that has
  // ended is refused here.
  if (!demand || !isRunning(demand)) return refuse('该询价已结束')
  // The count of earlier quotes picks the position of the new one, but never below 2: none or one
  // gives 2, five give 5.
  const before = world.quotes.where(({ lineId }) => lineId === line.id).length
  // The first two come by themselves.
  return quoteFor(world, demand, line, Math.max(2, before), price)
}

export function supplierPage(world: World, share: Share) {
  // The lookup by id also finds order links, so one opened under this path is turned away.
  if (share.shareType === 3) refuse('链接不存在')
  // The form has no action and posts to its own address, which keeps the `id` in the query that
  // finds the share again.
  return html`<h1>询价单</h1>
    <p>报价截止时间 ${share.endTime}，已提交 ${share.submissions ?? 0} / ${share.number} 次</p>
    ${
      isOver(world, share)
        ? html`<p>该询价已结束</p>`
        : html`<form method="post">
            <ul>
              ${linesOf(world, share).map(({ id, needId, childDemandId }) => {
                const need = world.needs.get(needId)
                // Those nearby are asked for what the scenes hold, as the shop has confirmed it.
                const isNearby = world.childDemands.get(childDemandId)?.type === 2
                const quantity = isNearby ? need?.quantity : need?.purchaseQuantity
                return html`<li>
                  <img src="${need?.imgUrl ?? ''}" alt="" /><span>${need?.productName} x${quantity ?? 1}</span>
                  <input
                    name="${id}"
                    type="number"
                    min="0"
                    step="0.01"
                    placeholder="报价"
                    aria-label="${need?.productName}"
                  />
                </li>`
              })}
            </ul>
            <button value="pay">提交报价</button>
          </form>`
    }`
}
