// @vitest-environment jsdom
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import type { Declaration, Operation } from '@/core/operation'
import { provideSession, type Token } from '@/core/request'
import { storage } from '@/core/storage'
import { recordingServices } from '@/core/testing/recordingServices'
import { authorize } from './signIn/tokens'

vi.mock('@/core/prompts')

const modules = import.meta.glob<object>('../services/*Api.ts', { eager: true })
/** By name and path: several modules may offer one operation, or two of one name. */
const operations = new Map(
  Object.values(modules)
    .flatMap((module) => Object.entries(module) as [string, Operation<unknown, unknown[]>][])
    .filter(([, operation]) => operation.declaration)
    .map(([name, operation]) => [`${name} ${operation.declaration.path}`, operation]),
)
const named = (name: string) => [...operations].find(([title]) => title.startsWith(`${name} `))![1]

const lasting = (name: string) => `${name}.${btoa(JSON.stringify({ exp: 9_999_999_999 }))}.x`

/** What the services know a user by, for each token that a call may carry. */
const known: Record<Token | 'none', Record<string, string>> = {
  none: { role: 'DESIGNER,7', rong_auth_cookie: 'im' },
  login: { role: 'DESIGNER,7', 'authori-zation': 'login', userid: '12' },
  admin: { rong_auth_cookie: 'im', 'authori-zation': lasting('admin') },
  buyer: { role: 'DESIGNER,7', accesstoken: lasting('buyer') },
  seller: { role: 'DESIGNER,7', rong_auth_cookie: 'im', accesstoken: lasting('seller'), refreshtoken: 'refresh' },
  manager: { role: 'DESIGNER,7', accesstoken: lasting('manager') },
}

let services: Awaited<ReturnType<typeof recordingServices>>

beforeAll(async () => {
  services = await recordingServices(() => ({ body: { code: 200 } }))
  window.desktop = { endpoints: services.endpoints } as DesktopBridge
  provideSession({ authorize, expired: () => {} })

  storage.setText('cookie', 'im')
  storage.setText('lxuUid', 12)
  storage.setText('AuthoriZation', 'login')
  storage.setText('article_Token', lasting('admin'))
  storage.setText('accessToken', lasting('buyer'))
  storage.setText('access_Token', lasting('seller'))
  storage.setText('refresh_Token', 'refresh')
  storage.setText('managerAccessToken', lasting('manager'))
  storage.setRecord('role', { role: 'DESIGNER', orgId: 7, lxuUid: 34 } as never)
  storage.setRecord('user', { token: 'token', adminBrandToken: 'brand' } as never)
})
afterAll(() => services.close())

async function arrivalOf(operation: Operation<unknown, unknown[]>, ...args: unknown[]) {
  await operation(...args)
  const { method, path, query, headers, body } = services.calls.at(-1)!
  const identity = ['role', 'rong_auth_cookie', 'authcookie', 'authori-zation', 'userid', 'accesstoken', 'refreshtoken']
  return {
    call: `${method} ${path}`,
    query,
    body: body.startsWith('--') ? 'form' : JSON.parse(body || 'null'),
    headers: Object.fromEntries(identity.filter((name) => headers[name]).map((name) => [name, headers[name]])),
  }
}

/** Arguments and arrival of the operations whose line is no plain one. */
const own: Record<string, [args: unknown[], arrival: object]> = {
  selectFrontRole: [[], { body: { lxuUid: '12' }, headers: known.login }],
  readBatch: [[], { call: 'GET /api/front/message/readBatch/34' }],
  searchContactAddressBook: [[{ userName: '序' }], { body: { userName: '序' } }],
  orgUserBrand: [
    [],
    { query: { pageNumber: '1', pageSize: '9999', sort: 'releaseTime', order: 'desc', isOrg: 'true', orgId: '7' } },
  ],
  esGoodsSearch: [[{ page: 1 }, true], { query: { page: '1' }, headers: known.buyer }],
  goodsFileList: [[5], { body: { goodId: 5 } }],
  searchByCode: [[{ status: 1, code: '123' }], { call: 'POST /codesign/project/searchByCode/1', body: '123' }],
  searchByCodeNew: [[{ status: 1, code: '123' }], { body: { keywords: '123', version: 1.1 } }],
  duplicateAsDraft: [[{ projectId: 5 }], { call: 'POST /codesign/project/duplicateAsDraft/5', query: {}, body: null }],
  storeGoodsPut: [
    ['/store/goods/goods/upGoodsIds', { goodsId: '1,2' }],
    { call: 'PUT /store/goods/goods/upGoodsIds', query: { goodsId: '1,2' } },
  ],
  systemTagSubmit: [
    [{ name: '标签' }, 'update?id=5&suggestBo=false'],
    { call: 'POST /api/admin/system/tag/update', query: { id: '5', suggestBo: 'false' }, body: { name: '标签' } },
  ],
  getBillPageList: [[{ types: [1, 2] }], { query: { types: '1,2' } }],
  getArticleById: [[{ tagIdList: [1, 2] }], { query: { tagIdList: '1,2' } }],
  payment: [[{ price: 1 }], { headers: { ...known.login, ...known.manager } }],
  goodsCollectionList: [
    [{ pageNumber: 1 }],
    { query: { pageNumber: '1' }, headers: { ...known.login, ...known.buyer } },
  ],
  roomCollectionPageList: [[{ page: 1 }], { body: { page: 1 }, headers: { ...known.login, ...known.buyer } }],
  placePreOrderBySn: [
    [{ preOrderSn: 'a' }, 'USERS', 'login'],
    { body: { preOrderSn: 'a', role: 'USERS', crmebAuth: 'login' } },
  ],
  buyOption: [[{ goodsSkuId: 5 }, 'USERS', 'login'], { body: { goodsSkuId: 5, role: 'USERS', crmebAuth: 'login' } }],
  uploadFile: [[new FormData()], { call: 'POST /api/uploadFile', body: 'form' }],
  uploadTempFile: [[new FormData()], { call: 'POST /picsearch/uploadTempFile', body: 'form' }],
  commonUploadFile: [[new FormData()], { body: 'form', headers: known.seller }],
  uploadImage: [
    [new FormData()],
    { query: { model: 'user', pid: '7' }, headers: { ...known.none, 'authori-zation': 'token' } },
  ],
  uploadContentImage: [
    [new FormData()],
    { query: { model: 'content', pid: '0' }, headers: { ...known.admin, role: 'DESIGNER,7', userid: '12' } },
  ],
  ...Object.fromEntries(
    ['uploadInvoice', 'withdrawalUploadInvoice', 'uploadSettleVoucher'].map((name) => [
      name,
      [[5, new FormData()], { query: { id: '5', model: 'maintain', pid: '1543' }, body: 'form', headers: known.login }],
    ]),
  ),
  articleSave: [
    [
      {
        id: 1,
        title: 'a',
        isWhiteSpace: true,
        draft: 1,
        activityRequest: { id: 2, detail: 'b', timesList: [{ id: 3, startTime: 's', endTime: 'e' }] },
      },
    ],
    {
      query: {},
      body: { title: 'a', activityRequest: { detail: 'b', timesList: [{ startTime: 's', endTime: 'e' }] } },
    },
  ],
  articleUpdate: [
    [{ id: 1, title: 'a', isWhiteSpace: true, draft: 1, activityRequest: { id: 2, timesList: [{ id: 3 }] } }],
    {
      query: { id: '1' },
      body: { title: 'a', isWhiteSpace: true, activityRequest: { id: 2, timesList: [{ id: 3 }] } },
    },
  ],
}

test.each(Object.entries(own))('%s', async (name, [args, arrival]) => {
  expect(await arrivalOf(named(name), ...args)).toMatchObject(arrival)
})

test('every other operation arrives as its line declares it', async () => {
  const arrived: Record<string, unknown> = {}
  const declared: Record<string, unknown> = {}

  for (const [name, operation] of operations) {
    if (Object.keys(own).includes(name.split(' ')[0]!)) continue
    const { method, path, record, fixed, defaults, takes, ...who } = operation.declaration
    expect(takes, `${name} needs an arrival of its own`).toBeUndefined()
    const given = { keywords: '岚 序&1', version: 'mine' }
    arrived[name] = await arrivalOf(operation, ...(path.match(/{/g) ?? []).map(() => '50%,/#?'), given)

    const [place, search] = path.replaceAll(/{\w+}/g, '50%25,%2F%23%3F').split('?')
    const sent = { ...defaults, ...given, ...fixed }
    const asQuery = (record ?? (['GET', 'DELETE'].includes(method) ? 'query' : 'body')) === 'query'
    declared[name] = {
      call: `${method} ${who.base === 'recharge_url' ? '/api' : ''}${place}`,
      query: { ...Object.fromEntries(new URLSearchParams(search)), ...(asQuery && texts(sent)) },
      body: asQuery ? null : sent,
      headers: identityOf(who),
    }
  }
  expect(arrived).toEqual(declared)
})

test('a POST that only asks, and a GET that changes something, say so', () => {
  const asks = /^(get|query|find|search)|(List|Page|Detail)$/
  const changes = /(audit|delete|cancel|reset|pass|insert|update)[^/]*$/i
  const mistaken = [...operations].filter(([title, { declaration }]) => {
    const [name = '', path = ''] = title.split(' ')
    if (declaration.method === 'POST') return declaration.changes && asks.test(name)
    return !declaration.changes && !asks.test(name) && changes.test(path)
  })
  expect(mistaken.map(([title]) => title)).toEqual([])
})

const texts = (record: object) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, String(value)]))

function identityOf({ base, token, headers }: Pick<Declaration, 'base' | 'token' | 'headers'>) {
  const { rong_auth_cookie, ...others } = known[(token as Token) ?? 'none']
  if (base === 'launch_url') return {}
  if (['baseUrl', 'houses_is', 'mode_room'].includes(base)) return { ...others, authcookie: 'im' }
  const extra = Object.entries(headers?.() ?? {}).map(([name, value]) => [name.toLowerCase(), value])
  return { ...others, ...(rong_auth_cookie && { rong_auth_cookie }), ...Object.fromEntries(extra) }
}
