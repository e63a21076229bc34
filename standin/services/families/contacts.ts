/*
 * Serves the address book and looks up users by id, by messaging id or by account. Both the full
 * list and the search go through one helper, which decides who may be listed at all and shapes the
 * entries. Nothing here changes the world.
 */
import * as v from 'valibot'
import type { ContactEntry } from '#contract/records/chat'
import { found } from '../http/answers'
import { get, post } from '../http/routes'
import { maybe, text } from '../http/shapes'
import type { User } from '../model/people'
import { roleKind } from '../model/roles'
import { imUser, rongCloudUid } from '../model/views'
import type { World } from '../model/world'

/** Categories of the address book: filter code, label, and the role that belongs there. */
const categories = [
  { code: 'assists', label: '云助理', role: 'CLOUD_ASSI' },
  { code: 'individualMember', label: '个人会员', role: 'INDIVIDUAL_MEMBER' },
  { code: 'designer', label: '设计师', role: 'DESIGNER' },
  { code: 'kol', label: '生活达人', role: 'AIRGUARD' },
  { code: 'customerService', label: '产品客服', role: 'CLIENT_MANAGER' },
]

/** Further filters, by the type of the contact's organisation. */
const companies = {
  factory: { typeName: '生产工厂', subTypes: [{ type: 'SUPPLIER_STORE', typeName: '品牌工厂' }] },
  provider: {
    typeName: '云商联营中心',
    subTypes: [
      { type: 'PROCURE_STORE', typeName: '云商' },
      { type: 'HY_PARTNER_STORE', typeName: '联营中心' },
    ],
  },
}

/** Messaging users and the address book. */
export function contacts({ users, accounts, orgs }: World) {
  // Roles outside the categories have no label here; an entry then falls back to the name of the
  // role's kind.
  const labels = new Map(categories.map(({ role, label }) => [role, label]))

  const entry = (user: User): ContactEntry => ({
    lxuUid: user.id,
    avatar: user.avatar,
    nickName: user.nickname,
    deptName: labels.get(user.role) ?? roleKind(user.role).name,
    realName: user.realName,
    phone: accounts.get(user.accountId)?.phone ?? '',
    orgName: orgs.get(user.orgId ?? 0)?.name,
  })

  // The two conditions on the user hold whatever the test says, so a search can only narrow the
  // full list.
  const listed = (test: (user: User) => boolean = () => true) =>
    users.where((user) => user.seekAddressBook && user.registered && test(user)).map(entry)

  const search = v.object({ filterType: maybe(text), userName: maybe(text), typeName: maybe(text) })
  return [
    get('/user/contactAddressBook/mainCate', () =>
      Object.fromEntries(categories.map(({ label, code }) => [label, code])),
    ),
    get('/user/contactAddressBook/getContactType', () => companies),
    get('/user/contactAddressBook/all', () => listed()),
    post('/user/contactAddressBook/searchContactAddressBook', search, ({ body }) => {
      const name = body.userName ?? ''
      // Stays undefined when the filter is no category code, and the filter is then compared with
      // the type of the user's organisation: "designer" looks for the role DESIGNER,
      // "SUPPLIER_STORE" for organisations of that type.
      const wanted = categories.find(({ code }) => code === body.filterType)?.role
      return listed((user) => {
        const inCategory =
          !body.filterType || (wanted ? user.role === wanted : orgs.get(user.orgId ?? 0)?.type === body.filterType)
        // An empty name is part of any text, so a search without one keeps the whole category.
        return inCategory && (user.nickname.includes(name) || user.realName.includes(name))
      })
    }),
    post('/user/getUserInfoList', v.array(text), ({ body }) => {
      // The ids arrive in their messaging form, so each user's id is converted before it is
      // compared. Unknown ids are passed over, and the answer follows the order of the users, not
      // that of the request.
      const wanted = new Set(body)
      return users.where(({ id }) => wanted.has(rongCloudUid(id))).map(imUser)
    }),
    get('/user/userRoles/:id', (call) => {
      const { accountId } = found(users.get(call.id()), '用户')
      // Several users can belong to one account; the id of any of them gives the roles of all.
      return users.where((user) => user.accountId === accountId).map(({ role }) => role)
    }),
    get('/user/:id', (call) => imUser(found(users.get(call.id()), '用户'))),
  ]
}
