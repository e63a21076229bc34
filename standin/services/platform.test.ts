/*
 * Tests the local services from outside: they are started on a port of their own with a temporary
 * folder for their data, and called over HTTP. The tests share the running services and one
 * signed-in designer, and what one test creates is still there for the next. Some checks also look
 * straight into `services.world`, to see what a call changed. The last test stops the services and
 * starts them again on the same folder, so `services` is replaced on the way.
 */
import { mkdtempSync, rmSync, truncateSync, statSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { UserProfile } from '#contract/records/account'
import type { Project, ShowFlatProject, ShowFlatReview } from '#contract/records/project'
import { missing } from './http/operations'
import { startServices } from './server'
import { troublesAt } from '../../tools/runningServices.mjs'
import { ask, type Person, signedIn } from './testClient'

const folder = mkdtempSync(join(tmpdir(), 'services-'))
let services: Awaited<ReturnType<typeof startServices>>
let designer: Person
/**
 * Port 0 lets the system choose a free one, so the address has to be read from the result. The
 * folder stays the same, so a second start finds what the first one kept.
 */
const start = () => startServices({ port: 0, folder })

beforeAll(async () => {
  services = await start()
  designer = await signedIn(services.url, '13800000001')
})
afterAll(async () => {
  await services.close()
  rmSync(folder, { recursive: true })
})

/**
 * Reads the address at each call, since it may differ after the restart in the last test.
 */
const send = <T>(method: string, path: string, headers = {}, body?: unknown) =>
  ask<T>(services.url + path, method, headers, body)

test('each service refuses in its own words and goes on', async () => {
  const { users, projects, tokens } = services.world
  const before = [users.size, projects.size]
  // The lifetime of -1 makes a token that has already run out when it is used below.
  const expired = await tokens.issue('login', 1, -1)
  // A project that the designer neither owns nor assists with, for the calls that must end in 403.
  const others = projects.find(({ ownerId, assistIds }) => ownerId !== designer.id && !assistIds.includes(designer.id))
  const form = '/codesign/project/publishProject'
  // Rows cover missing, expired and mixed-up logins, projects of others, bodies that are cut off,
  // wrong or too large, and unknown paths. At most one operation that is not served yet is added,
  // with 1 for each part of its path that varies, so the list also works when there is none.
  const refusals: [code: number, method: string, path: string, headers?: object, body?: unknown][] = [
    [401, 'GET', '/api/front/datahome/user'],
    [401, 'GET', '/api/front/datahome/user', { ...designer.login, 'authori-zation': expired }],
    [401, 'GET', '/api/front/datahome/user', { ...designer.login, 'authori-zation': designer.buyer.accesstoken }],
    [401, 'GET', '/store/goods/goods/list', designer.buyer],
    [403, 'GET', '/api/front/datahome/user', { ...designer.login, userId: '3955' }],
    [403, 'POST', `/codesign/project/del/${others?.id}`, designer.cookie],
    [403, 'PUT', `/codesign/project/saveSelectProject?projectId=${others?.id}&type=1`, designer.cookie],
    [403, 'POST', '/codesign/project/projectsPage', designer.cookie, {}],
    [401, 'POST', '/api/uploadFile'],
    [400, 'POST', '/api/front/seahorse/expansionDisk', designer.login, { diskSize: 100, buyTime: -30 }],
    [198, 'POST', '/api/front/seahorse/expansionDisk', designer.login, { diskSize: 50, buyTime: 30 }],
    [400, 'POST', form, designer.cookie, '{"name":'],
    [400, 'POST', form, designer.cookie, { name: '新家', materialList: 'none' }],
    [413, 'POST', form, designer.cookie, { name: 'x'.repeat(11_000_000) }],
    [500, 'GET', '/codesign/project/projectDetail/7', designer.cookie],
    [404, 'GET', '/nowhere'],
    ...missing(services.routes)
      .slice(0, 1)
      .map(({ method, path }): [number, string, string] => [198, method, path.replace(/{\w+}/g, '1')]),
    [404, 'GET', '/api/front/finance/bill'],
  ]
  for (const [code, method, path, headers, body] of refusals) {
    const answer = await send(method, path, headers, body)
    // The path stands on both sides only so that a failure shows which row it belongs to.
    expect([path, answer]).toEqual([path, expect.objectContaining({ code, message: expect.stringMatching(/./) })])
    expect(answer.data ?? answer.result).toBeUndefined()
  }
  // The counts taken before the first refusal still hold: no refused call has added a user or a
  // project.
  expect([users.size, projects.size]).toEqual(before)
})

test('operations are slow, broken, refused or left without an answer on demand, and all is well again afterwards', async () => {
  const { hold, fail, refuse, lose, vary, free } = troublesAt(services.url)
  const detail = () => send('GET', '/codesign/project/projectDetail/7', designer.cookie)
  const user = () => send('GET', '/api/front/datahome/user', designer.login)
  // Without a time the operation is held until `free`; the second one, given by the start of its
  // path, is only delayed by 0.05. The race therefore has a certain winner, and shows that one
  // held call doesn't block others.
  await hold('projectDetail')
  await hold('/api/front/datahome/', 0.05)
  const held = detail()
  const slow = user().then(() => 'slow')
  expect(await Promise.race([held, slow])).toBe('slow')
  await free()
  // The held call was not dropped: once freed, it gives the same answer as a new one.
  expect(await held).toEqual(await detail())

  // Troubles for the same operation queue up and each is used once: the first call breaks off, the
  // second is refused with 500, the third is well again.
  await fail('projectDetail')
  await refuse('projectDetail')
  await expect(detail()).rejects.toThrow('terminated')
  expect(await detail()).toMatchObject({ code: 500, message: '服务拒绝了这次操作' })
  expect(await detail()).toEqual(await held)

  const { projects } = services.world
  const before = projects.size
  const draft = () => send('POST', '/codesign/project/saveDraft', designer.cookie, { name: '没有回音的家' })
  // Both troubles look alike to the caller, but `fail` breaks off before the work is done and
  // `lose` after it. The count of projects tells them apart: unchanged after the first call, one
  // more after the second.
  await fail('saveDraft')
  await lose('saveDraft')
  await expect(draft()).rejects.toThrow('terminated')
  expect(projects.size).toBe(before)
  await expect(draft()).rejects.toThrow('terminated')
  expect(projects.size).toBe(before + 1)

  // Asked before `vary`, which makes the service give the code and the uid as text instead of
  // numbers.
  const { uid } = (await user()).data as UserProfile
  await vary()
  expect(await user()).toMatchObject({ code: '200', data: { uid: String(uid) } })
  await free()
  await expect(hold('nonsense')).rejects.toThrow('no operation "nonsense"')
})

test('a design project lives from draft to close, and is delivered', async () => {
  const { cookie, login, id } = designer
  const own = async (status: number) => {
    const { data } = await send<{ list: Project[] }>(
      'GET',
      `/codesign/project/getOwnProjectsPage?status=${status}`,
      cookie,
    )
    return data?.list.map(({ name }) => name)
  }
  // The draft asks for status 2, yet is saved with 0: the service sets the status itself. The city
  // code is the middle one of the three parts, 330100.
  const draft = { name: '听澜新家', city: '330000,330100,330108', projectAssistsIds: [3955], id: '', status: 2 }
  const { data: project } = await send<Project>('POST', '/codesign/project/saveDraft', cookie, draft)
  expect(project).toMatchObject({
    status: 0,
    lxuUid: id,
    cityCode: 330100,
    code: expect.stringMatching(/^[^-]+-[^-]+$/),
  })
  await send('POST', '/codesign/project/publishProject', cookie, project)
  expect(await own(1)).toContain('听澜新家')
  // Sends the whole draft again with the changed fields, because a save replaces the project. The
  // id has to come after the draft, whose own is empty.
  const change = (fields: object) =>
    send<Project>('POST', '/codesign/project/updateProjectSelf', cookie, { ...draft, id: project?.id, ...fields })
  expect((await change({ area: 89 })).data).toMatchObject({ area: 89, cityCode: 330100 })
  // What a save leaves out is gone.
  expect((await change({ city: undefined })).data).not.toHaveProperty('cityCode')
  await send('POST', `/codesign/project/complete/${project?.id}`, cookie)
  expect(await own(2)).toContain('听澜新家')

  const receiver = await signedIn(services.url, '13800000002')
  const order = { name: '交付的家', deliveredUid: receiver.id, projectAssistsIds: [3955, 4009] }
  const { data: made } = await send<Project>('POST', '/codesign/project/publishProject', cookie, order)
  // The project belongs to the receiver from the start, with the delivery still open at 0.
  expect(made).toMatchObject({ lxuUid: receiver.id, deliveryStatus: 0 })
  const delivery = { projectId: made?.id, projectAssistsIds: [3955] }
  const path = '/codesign/deliveryProject/updateDeliveryProjectDeliveryStatus'
  // The refused calls come first, as the last one changes the project. The receiver's login
  // without the cookie is not accepted at all, and with the cookie the receiver still may not hand
  // over; only the designer can.
  expect((await send('POST', path, receiver.login, delivery)).code).toBe(401)
  expect((await send('POST', path, receiver.cookie, delivery)).code).toBe(403)
  expect((await send('POST', path, { ...cookie, ...login }, delivery)).code).toBe(200)
  const { data: handed } = await send<Project>('GET', `/codesign/project/projectDetail/${made?.id}`, receiver.cookie)
  expect(handed?.projectAssistsIds).toEqual([3955])
  // After the delivery the designer still finds a project of that name, which notes the receiver
  // it went to. The search text travels in `code`, though it is a name here.
  const { data: copies } = await send<{ list: Project[] }>(
    'POST',
    '/codesign/deliveryProject/getDeliveryProjectsPage',
    cookie,
    { page: 1, limit: 28, code: '交付的家', deliveryStatus: 2 },
  )
  expect(copies?.list).toMatchObject([{ name: '交付的家', originallyDeliveryLxuId: receiver.id }])
})

test('a show flat is reviewed by its organisation, and all of it outlives a restart and a torn last line', async () => {
  const { cookie } = designer
  const base = '/codesign/project'
  const { data: flat } = await send<ShowFlatProject>('POST', `${base}/modeRoomProject/publishProject`, cookie, {
    name: '江语城样板间',
    houseId: 1,
  })
  await send('POST', `${base}/modeRoomReview/submitReview`, cookie, { modelRoomProductId: flat?.id })
  const renamed = { id: flat?.id, name: '改过的样板间' }
  // A flat that is under review can't be published again. The old name is checked once more after
  // the restart.
  expect((await send('POST', `${base}/modeRoomProject/publishProject`, cookie, renamed)).code).toBe(500)
  const reviewer = await signedIn(services.url, '13800000003', 2)
  const waiting = { page: 1, limit: 1, code: flat?.code, status: 0 }
  const { data } = await send<{ list: ShowFlatReview[] }>(
    'POST',
    `${base}/modeRoomReview/findReviewRecordPage`,
    reviewer.cookie,
    waiting,
  )
  const review = { id: data?.list[0]?.id }
  // The designer who submitted the review can't pass it; the same request from the reviewer
  // succeeds.
  expect((await send('POST', `${base}/modeRoomReview/reviewPass`, cookie, review)).code).toBe(403)
  expect((await send('POST', `${base}/modeRoomReview/reviewPass`, reviewer.cookie, review)).code).toBe(200)

  const kept = join(folder, 'world.jsonl')
  // Measured after the review and before the project is selected, so all that follows this size
  // comes from the selection. Cutting the file 9 bytes later leaves a torn piece of it, as a crash
  // while writing would.
  const whole = statSync(kept).size
  await send('PUT', `${base}/saveSelectProject?projectId=${flat?.id}&type=3`, cookie)
  // Closed before the file is cut, so that the running services don't write to it meanwhile.
  await services.close()
  truncateSync(kept, whole + 9)
  // Goes into the shared variable, so that `afterAll` closes these services and not the ones that
  // have ended.
  services = await start()
  expect(
    (await send<ShowFlatProject>('GET', `${base}/modeRoomProject/projectDetail/${flat?.id}`, cookie)).data,
  ).toMatchObject({
    name: '江语城样板间',
    status: 3,
    houseName: '云栖里',
  })
  // The torn selection is lost while the passed review is kept. Selecting again then shows that
  // writing still works after the torn line.
  expect((await send<Project>('GET', `${base}/getUidSelectProject`, cookie)).data?.id).not.toBe(flat?.id)
  expect((await send('PUT', `${base}/saveSelectProject?projectId=${flat?.id}&type=3`, cookie)).code).toBe(200)
  expect((await send<Project>('GET', `${base}/getUidSelectProject`, cookie)).data).toMatchObject({
    id: flat?.id,
    type: 3,
  })
})
