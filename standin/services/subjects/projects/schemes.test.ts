import { expect, test } from 'vitest'
import { servicesForTests } from '../../servicesForTests'
import { ask, signedIn } from '../../testClient'
import { makeProject } from './projectForm'

const services = servicesForTests()

test('each reference scheme of a project has a number of its own, also after one was deleted', async () => {
  const { projects } = services.world
  const { id: me, cookie } = await signedIn(services.url, '13800000001')
  const project = makeProject(services.world, me, { name: '拾光里' })
  const call = (method: string, path: string, body?: object) =>
    ask(`${services.url}/codesign/project/${path}`, method, cookie, body)
  const add = (goodsName: string) =>
    call('POST', 'addProjectPlan', { projectId: project.id, goodsName, classId: 1, className: '方案' })
  const schemes = () => projects.where(({ parentId }) => parentId === project.id)
  await add('侘寂')
  await add('奶油风')
  await call('DELETE', `deleteProjectPlan?childProjectId=${schemes()[0]!.id}`)
  await add('新中式')
  expect(schemes().map(({ code }) => code)).toEqual([2, 3].map((number) => `${project.code}-${number}`))
})
