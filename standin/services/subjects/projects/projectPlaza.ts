import * as v from 'valibot'
import { post } from '../../http/routes'
import { id, maybe, none, text } from '../../http/shapes'
import type { World } from '../../world'
import { matches } from './owned'
import { inRegion, region, within } from './places'

const plaza = v.looseObject({
  ...region,
  keywords: maybe(text),
  type: none(id),
  orgType: maybe(text),
  dateLimit: maybe(text),
})

/** Projects of all, found by place, time and company. */
export default function projectPlaza(world: World) {
  const { projects, users, orgs } = world
  return [
    post('/codesign/project/modeRoomProject/findProjectSquareList', plaza, (call) => {
      const asked = call.body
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
