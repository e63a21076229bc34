/*
 * Answers a companion client's requests about projects, mostly by looking up a number and handing
 * back another. A launch is stored first, because its openId is made from the id that the new
 * record gets: record 12 becomes open-12. Setting a team administrator is the one call that
 * changes a project.
 */
import { here } from '../../http/addresses'
import { found, refuse } from '../../http/answers'
import { get } from '../../http/routes'
import type { World } from '../../world'
import { projectOrFlat } from './owned'

const base = '/public/index.php/launch/CDesign'

/** The companion client's own services: launch ids, team administrators, scene packs, project tasks. */
export default function launch(world: World) {
  const { projects, launches, tasks } = world
  const existing = (id: number) => found(projectOrFlat(world, id), '项目')
  const issue = (projectId: number, userId: number) => {
    const { id } = launches.add({ projectId, userId })
    return { openId: `open-${id}` }
  }
  return [
    get(`${base}/vstart`, (call) => issue(existing(call.id('proId')).id, call.id('lxuUid'))),
    get(`${base}/openDirectly`, (call) => issue(call.id('projectId'), 0)),
    get(`${base}/GetDProIDFromProID`, (call) => ({ DProID: existing(call.id('ProID')).id })),
    get(`${base}/setTeamAdminFromIM`, (call) => {
      // Looks among design projects alone, so a show flat's id isn't found here, though existing
      // would accept it.
      const project = found(projects.get(call.id('DProID')), '项目')
      if (!call.id('DUserID')) refuse('用户不存在')
      projects.change(project, { teamAdminId: call.id('DUserID') })
    }),
    get(`${base}/getHuijingUpdatePakV27`, () => ({
      update_list: ['living', 'bedroom'].map((name) => ({ PakUrl: `${here}/files/paks/${name}.pak` })),
      to_delete_paks: ['outdated.pak'],
    })),
    get('/tasks/:id', (call) => tasks.where(({ projectId }) => projectId === call.id())),
  ]
}
