/*
 * Lets a supplier authorise organisations (type 1) and people (type 3) to use its brand, for a fee
 * per party. A payment settles who the parties are, checks the price, records an authorisation for
 * each and charges the wallet last. It relies on a refusal undoing everything stored before it.
 * The status can be switched later without another charge. For organisations, `share` keeps the
 * brand's `partnerIds` in step with the authorisations, so both paths call it.
 */
import * as v from 'valibot'
import { authorizationFee, type BrandAuthorization, type Member, type Party } from '#contract/records/authorization'
import { allowed, only } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { id, maybe, number, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import { mentions } from '../../words'
import { join } from '../account/joining'
import type { User } from '../account/records'
import { phoneOf } from '../account/views'
import { book } from '../finance/balance'
import type { Authorization } from './records'

/**
 * Ids are unique just within a type, as they come from two collections: party 12 may be an
 * organisation or a user.
 */
type PartyName = Pick<Authorization, 'type' | 'partyId'>
const member = 'INDIVIDUAL_MEMBER'

/** Whom brands let use their materials, and what the platform asks for that. */
export default function authorizations(world: World) {
  const { brandAuthorizations, brands, users, orgs, accounts } = world

  // The role alone is not enough: the brand must belong to the caller's organisation.
  const ownBrand = (me: User, brandId: number) => {
    only(me, 'SUPPLIER_ADMIN')
    return allowed(brands.get(brandId), { what: '品牌', by: ({ orgId }) => orgId === me.orgId })
  }
  const nameOf = ({ type, partyId }: PartyName) =>
    (type === 1 ? orgs.get(partyId)?.shortName : users.get(partyId)?.realName) ?? ''
  // The status is not looked at, so an authorisation that was switched off still blocks a second
  // payment; it is to be switched on again.
  function checkNew(brandId: number, party: PartyName) {
    const known = brandAuthorizations.find(
      (one) => one.brandId === brandId && one.type === party.type && one.partyId === party.partyId,
    )
    if (known) refuse(`“${nameOf(party)}”已经授权`)
  }
  const contact = (orgId: number) => users.find((user) => user.orgId === orgId)

  /** An organisation finds the brand among its own from now on, or no longer. */
  function share({ brandId, type, partyId }: Authorization, on: boolean) {
    // People are not listed with the brand; for them the authorisation record is all there is.
    const brand = brands.get(brandId)
    if (type !== 1 || !brand) return
    // The party is taken out first in either case, so switching on twice adds no duplicate: with 4
    // and 7 listed, 7 on gives 4 and 7 again, and 7 off leaves 4.
    const others = brand.partnerIds.filter((partner) => partner !== partyId)
    brands.change(brand, { partnerIds: on ? [...others, partyId] : others })
  }

  function view(authorization: Authorization): BrandAuthorization {
    const { id, brandId, type, partyId, status, changeTime, orderId, createTime } = authorization
    const { brandName = '', brandLogo = '' } = brands.get(brandId) ?? {}
    const org = type === 1 ? orgs.get(partyId) : undefined
    // An organisation is represented by the first user found in it, whose phone stands in when the
    // organisation's own is empty.
    const person = type === 1 ? contact(partyId) : users.get(partyId)
    return {
      id,
      brandName,
      brandLogo,
      authorizedPartyType: type,
      authorizedPartyName: nameOf(authorization),
      authorizedPartyUserName: person?.realName,
      logo: org?.companyLogo,
      phone: org?.phone || phoneOf(world, person),
      authorizationStatus: status,
      authorizationDate: status ? undefined : changeTime,
      orderId,
      orderCreateTime: createTime,
    }
  }

  /** New members of the platform, signed up on the way. */
  function signUp(people: { name?: string | null; phone: string }[]) {
    return people.map(({ name, phone }): PartyName => {
      // A missing phone arrives as an empty string and fails the test for eleven digits.
      if (!name || !/^\d{11}$/.test(phone)) refuse('请填写姓名和手机号')
      if (accounts.find((account) => account.phone === phone)) refuse('此手机号码已被占用')
      join(world, phone, name!, name!, [[member]])
      // The id is taken from the last user stored, so nothing may add a user between `join` and
      // this line.
      return { type: 3, partyId: users.all().at(-1)!.id }
    })
  }

  // Everything is optional because one shape serves two cases: existing users come with an id, new
  // ones with name and phone.
  const person = v.object({ id: v.optional(text), name: maybe(text), phone: maybe(text) })
  const payment = v.object({
    brandId: id,
    userFlag: v.picklist([1, 2]),
    userList: v.array(person),
    authorizationsId: v.optional(text, ''),
    price: number,
  })

  return [
    get('/api/admin/supplier/brand/findBrandAuthorizations', (call) => {
      only(call.me, 'SUPPLIER_ADMIN')
      const { keywords, orderId, status, brandId } = call.query
      const own = new Set(brands.where(({ orgId }) => orgId === call.me.orgId).map((brand) => brand.id))
      // A status of "1" finds those switched on, another value those switched off, and none finds
      // both.
      const rows = brandAuthorizations
        .where(
          (one) =>
            own.has(one.brandId) &&
            mentions(orderId, one.orderId) &&
            (!brandId || one.brandId === Number(brandId)) &&
            (!status || one.status === (status === '1')),
        )
        .toReversed()
        .map(view)
      // Keywords are matched after the view is built, because the name and phone of a party are
      // looked up there and not stored with the authorisation.
      return call.page(rows.filter(({ authorizedPartyName, phone }) => mentions(keywords, authorizedPartyName, phone)))
    }),
    post(
      '/api/admin/supplier/brand/setBrandAuthorizationsStatus',
      v.object({ id, status: v.boolean() }),
      ({ me, body: { id, status } }) => {
        only(me, 'SUPPLIER_ADMIN')
        const mine = (one: Authorization) => brands.get(one.brandId)?.orgId === me.orgId
        const authorization = allowed(brandAuthorizations.get(id), { what: '授权', by: mine })
        brandAuthorizations.change(authorization, { status, changeTime: timeText() })
        // The record alone would not change which organisations the brand lists as partners.
        share(authorization, status)
      },
    ),
    get('/api/admin/supplier/brand/check', (call) => {
      const brand = ownBrand(call.me, call.id('brandId'))
      const party = { type: call.query.type === '3' ? 3 : 1, partyId: call.id('authorizationsId') } as const
      // Lets a page learn of a duplicate before paying; the payment checks again by itself.
      checkNew(brand.id, party)
    }),
    get('/api/admin/user/checkPhone', ({ query }) => {
      if (accounts.find(({ phone }) => phone === query.phone)) refuse('此手机号码已被占用')
    }),
    get('/api/admin/user/listBySupplierAdmin', (call) => {
      only(call.me, 'SUPPLIER_ADMIN')
      const members = users.where(({ role }) => role === member)
      return call.page(members, (user): Member => {
        return { uid: user.id, nickname: user.nickname, phone: phoneOf(world, user) }
      })
    }),
    get('/api/admin/company/queryOrgAndDistrict', ({ me }): Party[] =>
      orgs
        .where(({ id }) => id !== me.orgId)
        .map(({ id, shortName, phone, type }) => ({ id, name: shortName, phone, orgRole: type })),
    ),
    post('/api/front/supplier/brand/payment', payment, ({ me, body }) => {
      const brand = ownBrand(me, body.brandId)
      const organisations = body.authorizationsId.split(',').filter(Boolean).map(Number)
      // With `userFlag` 1 the people are signed up at once, before the price is checked. With 2,
      // users and organisations may be mixed in one payment.
      const parties: PartyName[] =
        body.userFlag === 1
          ? signUp(body.userList.map(({ name, phone }) => ({ name, phone: phone ?? '' })))
          : [
              ...body.userList.map((one): PartyName => ({ type: 3, partyId: Number(one.id) })),
              ...organisations.map((partyId): PartyName => ({ type: 1, partyId })),
            ]
      const price = authorizationFee * parties.length
      if (!price) refuse('请添加授权对象')
      // The price sent by the page is compared and not charged: two parties cost 600, and a page
      // that says 0 is refused.
      if (price !== body.price) refuse('授权费用有误，请刷新后重试')
      const createTime = timeText()
      // All parties of one payment share this order id, which also links the entry in the wallet.
      const orderId = `SQ${Date.now()}${me.id}`
      // Each party is stored before the next is checked, so one that is listed twice is refused at
      // its second turn.
      for (const party of parties) {
        const exists = party.type === 1 ? orgs.get(party.partyId) : users.get(party.partyId)
        // This also catches users sent without an id, whose `partyId` is NaN and matches nobody.
        if (!exists) refuse('授权对象不存在')
        checkNew(brand.id, party)
        share(brandAuthorizations.add({ ...party, brandId: brand.id, status: true, orderId, createTime }), true)
      }
      const bill = { type: 'pay_order', transactionType: 2, number: price, linkId: orderId } as const
      // `book` reports a short balance through its result, so it has to be turned into a refusal
      // here; otherwise the authorisations above would stand unpaid.
      if (!book(world, me.id, bill)) refuse('余额不足，请充值')
    }),
  ]
}
