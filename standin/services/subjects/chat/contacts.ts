/*
 * Answers who can be found in the address book and how users appear in messaging. The address book
 * routes share one filter, which a search narrows by category, user and name. The other routes
 * look users up directly, whether or not they are listed in the book.
 */
import * as v from 'valibot'
import { found } from '../../http/answers'
import { get, post } from '../../http/routes'
import { id, maybe, none, text } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import { contactCategories, contactOf } from '../account/contacts'
import type { User } from '../account/records'
import { customerService } from '../account/roles'
import { imUser, rongCloudUid } from '../account/views'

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
export default function contacts(world: World) {
  const { users, orgs } = world
  // A user must be marked for the address book and be registered before the extra test is even
  // asked, so no search can bring up anyone else.
  const listed = (test: (user: User) => boolean = () => true) =>
    users.where((user) => user.seekAddressBook && user.registered && test(user)).map((user) => contactOf(world, user))

  const search = v.object({
    lxuUid: none(id),
    filterType: maybe(text),
    userName: maybe(text),
    typeName: maybe(text),
  })
  // The path /user/:id would match /user/model as well, so the fixed path has to stay ahead of it.
  return [
    get('/user/contactAddressBook/mainCate', () =>
      Object.fromEntries(contactCategories.map(({ label, code }) => [label, code])),
    ),
    get('/user/contactAddressBook/getContactType', () => companies),
    get('/user/contactAddressBook/all', () => listed()),
    post('/user/contactAddressBook/searchContactAddressBook', search, ({ body }) => {
      const name = body.userName ?? ''
      // Undefined when the code names no contact category; it is then compared with the type of
      // the user's organisation, as with PROCURE_STORE from the companies above.
      const wanted = contactCategories.find(({ code }) => code === body.filterType)?.role
      return listed((user) => {
        // No filter lets everybody through. For a known category the role alone decides, and the
        // organisation isn't looked at.
        const inCategory =
          !body.filterType || (wanted ? user.role === wanted : orgs.get(user.orgId ?? 0)?.type === body.filterType)
        // The common assistant's own book holds but themself.
        const inBook = !body.lxuUid || user.id === body.lxuUid
        return inCategory && inBook && mentions(name, user.nickname, user.realName)
      })
    }),
    post('/user/getUserInfoList', v.array(text), ({ body }) => {
      // Ids arrive in the messaging form, such as lxu12, so each user's id is converted for the
      // comparison. Repeated ids give one entry, unknown ones none, and the order is that of the
      // stored users.
      const wanted = new Set(body)
      return users.where(({ id }) => wanted.has(rongCloudUid(id))).map(imUser)
    }),
    get('/user/userRoles/:id', (call) => {
      // Users that share an account are the roles of one person, so the answer includes the role
      // of the user asked about.
      const { accountId } = found(users.get(call.id()), '用户')
      return users.where((user) => user.accountId === accountId).map(({ role }) => role)
    }),
    // Whom users write to about a model that isn't right.
    get('/user/model', () => ({ lxuUid: customerService })),
    get('/user/:id', (call) => imUser(found(users.get(call.id()), '用户'))),
  ]
}
