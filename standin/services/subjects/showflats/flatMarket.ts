/*
 * Answers one search over the published show flats, whoever designed them. The conditions are
 * joined, so a flat must meet each one asked for; standard, company and list of estates drop out
 * when the request leaves them empty.
 */
import * as v from 'valibot'
import { post } from '../../http/routes'
import { id, maybe, none, text } from '../../http/shapes'
import type { World } from '../../world'
import { matches } from '../projects/owned'
import { inRegion, region, within } from '../projects/places'
import { flatStates } from './records'
import { showFlatView } from './views'

const market = v.looseObject({
  ...region,
  code: maybe(text),
  decorationStandard: maybe(text),
  dateLimit: maybe(text),
  orgId: none(id),
  houseIds: maybe(text),
})
/** Published show flats of all, found by place, by when their estates are handed over, and by company. */
export default function flatMarket(world: World) {
  const { showFlats, users, estates } = world
  return [
    post('/codesign/project/modeRoomProject/findSampleRoomList', market, (call) => {
      const asked = call.body
      // A list such as 3,5 becomes a set of two numbers, and an empty one sets no limit. Flats
      // without an estate count as 0 below, so a list of real ids leaves them out.
      const inEstates = asked.houseIds ? new Set(asked.houseIds.split(',').map(Number)) : undefined
      const rows = showFlats.where(
        (flat) =>
          flat.status === flatStates.published &&
          matches(flat, asked.code ?? '') &&
          inRegion(flat, asked) &&
          (!asked.decorationStandard || flat.decorationStandard === asked.decorationStandard) &&
          (!asked.orgId || users.get(flat.ownerId)?.orgId === asked.orgId) &&
          (!inEstates || inEstates.has(flat.houseId ?? 0)) &&
          within(estates.get(flat.houseId ?? 0)?.deliveryDate ?? '', asked.dateLimit),
      )
      return call.page(rows.toReversed(), (flat) => showFlatView(world, flat))
    }),
  ]
}
