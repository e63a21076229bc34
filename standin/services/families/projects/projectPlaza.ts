/*
 * Searches the show flats and projects of all users for two public lists. Both requests share the
 * fields for a region and the helpers for place and time; a filter that was left out lets all
 * pass. Matching rows are reversed, paged and completed with details of their owner or, for flats,
 * by the shared view.
 */
import * as v from 'valibot'
import { post } from '../../http/routes'
import { id, maybe, none, text } from '../../http/shapes'
import { flatStates, showFlatView } from '../../model/projects'
import type { World } from '../../model/world'
import { matches } from './projectLists'

const region = { provinceCode: none(id), cityCode: none(id), areaCode: none(id) }
/**
 * A loose object lets fields through that aren't named here, so a request that carries more is not
 * refused for it.
 */
const market = v.looseObject({
  ...region,
  code: maybe(text),
  decorationStandard: maybe(text),
  dateLimit: maybe(text),
  orgId: none(id),
  houseIds: maybe(text),
})
const plaza = v.looseObject({
  ...region,
  keywords: maybe(text),
  type: none(id),
  orgType: maybe(text),
  dateLimit: maybe(text),
})

type Place = Partial<Record<keyof typeof region, number>>

/** In the smallest region that was asked for. */
const inRegion = (record: Place, { provinceCode, cityCode, areaCode }: Place) =>
  areaCode
    ? record.areaCode === areaCode
    : cityCode
      ? record.cityCode === cityCode
      : !provinceCode || record.provinceCode === provinceCode

/** Between two days, joined by a comma. */
function within(time: string, days?: string | null) {
  // With either day missing there is no limit at all. The last day counts in full because only the
  // first ten characters of the time are compared with it: the whole time would sort after the
  // bare date and drop out.
  const [first, last] = (days ?? '').split(',')
  return !first || !last || (time >= first && time.slice(0, 10) <= last)
}

/** Projects and published show flats of all, found by place, time and company. */
export default function projectPlaza(world: World) {
  const { projects, showFlats, users, orgs } = world
  return [
    post('/codesign/project/modeRoomProject/findSampleRoomList', market, (call) => {
      const asked = call.body
      // Undefined means that no estate was asked for. A flat without an estate is looked up as 0,
      // so it drops out unless 0 is in the list.
      const inEstates = asked.houseIds ? new Set(asked.houseIds.split(',').map(Number)) : undefined
      const rows = showFlats.where(
        (flat) =>
          flat.status === flatStates.published &&
          matches(flat, asked.code ?? '') &&
          inRegion(flat, asked) &&
          (!asked.decorationStandard || flat.decorationStandard === asked.decorationStandard) &&
          (!asked.orgId || users.get(flat.ownerId)?.orgId === asked.orgId) &&
          (!inEstates || inEstates.has(flat.houseId ?? 0)) &&
          within(flat.createTime, asked.dateLimit),
      )
      return call.page(rows.toReversed(), (flat) => showFlatView(world, flat))
    }),
    post('/codesign/project/modeRoomProject/findProjectSquareList', plaza, (call) => {
      const asked = call.body
      // Beside the filters, a project must have status 1 and a delivery status of exactly null.
      // The company's type is found in two steps, from the project to its owner and from there to
      // the organisation.
      const rows = projects.where(
        (project) =>
          project.status === 1 &&
          project.deliveryStatus === null &&
          matches(project, asked.keywords ?? '') &&
          inRegion(project, asked) &&
          (asked.type === undefined || project.type === asked.type) &&
          (!asked.orgType || orgs.get(users.get(project.ownerId)?.orgId ?? 0)?.type === asked.orgType) &&
          within(project.createTime, asked.dateLimit),
      )
      return call.page(rows.toReversed(), (project) => {
        // Owner and company may be missing; the project is then listed without their names.
        const owner = users.get(project.ownerId)
        const company = orgs.get(owner?.orgId ?? 0)
        return {
          ...project,
          lxuName: owner?.realName,
          lxuUid: owner?.id,
          orgName: company?.name,
          houseName: project.projectProperty,
        }
      })
    }),
  ]
}
