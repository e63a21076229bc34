/*
 * Keeps the list of people whom a shop presents and answers the search for people to add. A
 * relation stores only ids; name, picture, company and number of notes are read from the user at
 * each listing, so they follow later changes. Everyone in a shop may read its list, but saving and
 * deleting need the role SMALL_ADMIN in that same shop.
 */
import * as v from 'valibot'
import type { FoundUser, ShopRelation } from '#contract/records/shop'
import { allowed, only } from '../../http/allowed'
import { found, refuse } from '../../http/answers'
import { del, get, post } from '../../http/routes'
import { id, nothing } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import { phoneOf } from '../account/views'
import { noteStates } from '../community/records'
import type { Relation } from './records'

/**
 * The search for people returns users of these roles only, even if others match the keywords.
 */
const offering = ['DESIGNER', 'DESIGNER_ADMIN', 'PROCURE_ADMIN', 'SUPPLIER_ADMIN', 'AIRGUARD']
const relation = v.object({ orgId: id, uid: id, type: v.pipe(id, v.picklist([1, 2, 3])) })

/** Designers, construction teams and brands that a shop presents; its administrator chooses them. */
export default function relations(world: World) {
  const { relations, users, orgs, notes } = world
  const companyOf = ({ orgId }: User) => orgs.get(orgId ?? 0)?.shortName ?? ''

  // The count leaves out drafts, withdrawn notes and activities, which are notes with a
  // `campaign`.
  function view({ id, userId }: Relation): ShopRelation {
    const user = found(users.get(userId), '用户')
    return {
      uid: userId,
      bindId: id,
      nickname: user.nickname,
      portraitImage: user.avatar,
      companyNameVirtual: companyOf(user),
      nodeCount: notes.where(
        ({ authorId, status, campaign }) => authorId === userId && status === noteStates.published && !campaign,
      ).length,
    }
  }

  return [
    get('/api/front/store/user/relation/store/relation/list', (call) => {
      const type = call.id('type')
      const presented = relations.where((one) => one.orgId === call.me.orgId && one.type === type)
      return call.page(presented.toReversed(), view)
    }),
    post('/api/front/store/user/relation/save', relation, ({ me, body: { orgId, uid, type } }) => {
      only(me, 'SMALL_ADMIN')
      // The shop comes from the request here, so the role alone isn't enough: administrators of
      // other shops have passed the line above.
      if (orgId !== me.orgId) refuse('只能管理本店的主页', 403)
      found(users.get(uid), '用户')
      // One user may be presented under several types, but once under each: with type 1 stored,
      // type 2 can be added and type 1 can't.
      if (relations.find((one) => one.orgId === orgId && one.userId === uid && one.type === type)) {
        refuse('该用户已在小店主页中')
      }
      relations.add({ orgId, userId: uid, type })
    }),
    del('/api/front/store/user/relation/delete/:id', nothing, (call) => {
      only(call.me, 'SMALL_ADMIN')
      // The request names just the relation, so the shop to compare is the one stored in it.
      const own = ({ orgId }: Relation) => orgId === call.me.orgId
      relations.remove(allowed(relations.get(call.id()), { what: '关联用户', by: own }))
    }),
    get('/api/admin/user/list', (call) => {
      const named = (user: User) => mentions(call.query.keywords, user.nickname, user.realName, phoneOf(world, user))
      return call.page(
        users.where((user) => offering.includes(user.role) && named(user)),
        (user): FoundUser => ({
          uid: user.id,
          nickname: user.nickname,
          phone: phoneOf(world, user),
          avatar: user.avatar,
          companyNameVirtual: companyOf(user),
        }),
      )
    }),
  ]
}
