import * as v from 'valibot'
import type { CollectedGoods } from '#contract/records/goods'
import type { NoteOrProduct } from '#contract/records/note'
import { found, refuse } from '../../http/answers'
import { del, get, post } from '../../http/routes'
import { id, nothing } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import { noteView } from '../community/noteView'
import { mayRead, readNote } from '../community/noteWriting'
import { productView } from '../mall/productView'
import { goodsCard } from '../publishing/goodsViews'
import { isBond, type Bond } from './records'

/** What the pages call goods that were taken down. */
export const delisted = 4

/** What users collect, like and follow. */
export default function bondsOfUsers(world: World) {
  const { bonds, materials, notes, products, users } = world
  const existing = (me: User, kind: Bond['kind'], of: Bond['of'], target: number) =>
    bonds.find((bond) => bond.userId === me.id && isBond(bond, kind, of, target))

  function tie(me: User, kind: Bond['kind'], of: Bond['of'], target: number) {
    if (!existing(me, kind, of, target)) bonds.add({ userId: me.id, kind, of, target })
  }
  function untie(me: User, kind: Bond['kind'], of: Bond['of'][], target: number) {
    for (const one of of) {
      const bond = existing(me, kind, one, target)
      if (bond) bonds.remove(bond)
    }
  }
  const collected = (userId: number, ...of: Bond['of'][]) =>
    bonds.where((bond) => bond.userId === userId && bond.kind === 'collect' && of.includes(bond.of)).toReversed()

  const reaction = v.object({ id, type: v.picklist(['collect', 'like']) })
  return [
    post('/buyer/member/collection/add/:type/:id', nothing, (call) =>
      tie(call.me, 'collect', call.text('type'), call.id()),
    ),
    del('/buyer/member/collection/delete/:type/:id', nothing, (call) =>
      untie(call.me, 'collect', [call.text('type')], call.id()),
    ),
    get('/buyer/member/collection/isCollection/:type/:id', (call) =>
      Boolean(existing(call.me, 'collect', call.text('type'), call.id())),
    ),
    get('/buyer/member/collection/GOODS', (call) => {
      const { keywords = '', categoryPath } = call.query
      const rows = collected(call.me.id, 'GOODS').flatMap(({ target }) => materials.get(target) ?? [])
      const wanted = rows.filter(
        ({ goodsName, id, categoryPath: path }) =>
          (mentions(keywords, goodsName) || String(id) === keywords) && (!categoryPath || path.includes(categoryPath)),
      )
      return call.page(wanted, (material): CollectedGoods => {
        const { id, thumbnail, marketEnable = 'UPPER', ...card } = goodsCard(world, material)
        const { id: dmId, class: dmClass } = material.model
        const status = marketEnable === 'UPPER' ? 1 : delisted
        return { ...card, skuId: id, image: thumbnail, marketEnable, status, dmId, dmClass }
      })
    }),

    post('/api/front/collect/nodeAdd', reaction, ({ me, body }) =>
      tie(me, body.type, 'note', readNote(world, body.id, me).id),
    ),
    post('/api/front/collect/productAdd', reaction, ({ me, body }) =>
      tie(me, body.type, 'product', found(products.get(body.id), '商品').id),
    ),
    post('/api/front/collect/cancel/:id', nothing, (call) => untie(call.me, 'collect', ['note', 'product'], call.id())),
    post('/api/front/collect/cancelLike/:id', nothing, (call) => untie(call.me, 'like', ['note'], call.id())),
    get('/api/front/collect/userProductAndNode', (call) => {
      const { relationType = '', uids, keywords = '' } = call.query
      const kinds = { 1: ['product'], 2: ['note'] }[relationType] ?? ['product', 'note']
      const isRead = mayRead(call.me)
      const rows = collected(Number(uids) || call.me.id, ...kinds).flatMap(({ target, of }): NoteOrProduct[] => {
        const [note, product] = of === 'note' ? [notes.get(target)] : [undefined, products.get(target)]
        if (note && !note.campaign && isRead(note) && mentions(keywords, note.title))
          return [{ node: noteView(world, note, call.me) }]
        return product && mentions(keywords, product.storeName) ? [{ product: productView(world, product) }] : []
      })
      return call.page(rows, (row) => row)
    }),

    get('/api/front/subscribe/:uid', (call) => {
      if (call.id('uid') === call.me.id) refuse('不能关注自己')
      tie(call.me, 'follow', 'user', found(users.get(call.id('uid')), '用户').id)
    }),
    get('/api/front/subscribe/unSubscribe/:uid', (call) => untie(call.me, 'follow', ['user'], call.id('uid'))),
  ]
}
