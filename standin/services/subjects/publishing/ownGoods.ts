/*
 * Lets users create, edit, list, publish, take down and delete the goods they uploaded. Requests
 * name goods by goods number or SKU; `own` finds the material and checks its owner and, where
 * given, its state, and `change` writes it with a new update time. Goods move from draft to
 * waiting here, and back to draft when revoked; the audit's decision is made elsewhere. Library
 * flags are kept apart from the status, so a change of one leaves the other alone.
 */
import * as v from 'valibot'
import { allowed } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { get, post, put } from '../../http/routes'
import { id, ids, maybe, none, nothing, number, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import { fieldsOf, publishForm, type PublishForm } from './goodsForm'
import { auditors, managed, managedGoods, wording } from './goodsViews'
import { blankMaterial, goodsIdOf, type Material, type MaterialState } from './records'

/** By the codes of the libraries' tabs; 0 is the base library, which lists everything. */
const libraries = ['originalLibrary', 'publicLibrary', 'enterpriseLibrary', 'brandLibrary', 'districtLibrary'] as const

/** What users have uploaded: from drafts over the audit to the libraries, and back. */
export default function ownGoods(world: World) {
  const { materials, brands, assets } = world
  /** Drafts, and what came back from the audit or was taken down. */
  const unpublished: MaterialState[] = ['draft', 'refused', 'down']
  const own = (goodsId: number, me: User, from?: MaterialState[]) =>
    allowed(managed(world, goodsId), { what: '素材', by: ({ ownerId }) => ownerId === me.id, from })
  const change = (material: Material, changes: Partial<Material>) =>
    materials.change(material, { ...changes, updateTime: timeText() })
  /** Nothing is changed unless all of them may be. */
  const each = (list: string[], me: User, from: MaterialState[] | undefined, changes: Partial<Material>) => {
    // All checks run before the first write. In a single loop, goods early in the list would stay
    // changed when a later one is refused.
    const goods = list.map((goodsId) => own(Number(goodsId), me, from))
    for (const material of goods) change(material, changes)
  }

  function save(me: User, form: PublishForm, known?: Material) {
    if (!form.goodsName) refuse('请输入商品名称')
    // Saving sets the status anew, so an edit of goods that had passed sends them back to the
    // audit or to the drafts.
    const fields = { ...fieldsOf(world, form), status: form.draft ? 'draft' : 'waiting' } as const
    if (known) return change(known, fields)
    const time = timeText()
    const base = {
      ...blankMaterial,
      ownerId: me.id,
      orgId: me.orgId,
      createTime: time,
      updateTime: time,
      releaseTime: time,
    }
    // The id exists only once the record is added, so what derives from it follows in a second
    // step: material 30001 gets goods number 70001 and, if the form named no model, a 'mod' with
    // id 30001.
    const made = materials.add({ ...base, ...fields })
    return change(made, { goodsId: goodsIdOf(made.id), model: fields.model ?? { id: made.id, class: 'mod' } })
  }

  return [
    get('/store/goods/goods/list', (call) => {
      const { marketEnable, authFlag, goodsName = '', isQueryStayPublish, queryLibrary } = call.query
      const rows = materials.where((material) => {
        // The page filters by two words where the record has one status: UPPER alone finds
        // waiting, passed and refused goods, and PASS besides leaves only the passed.
        const worded = wording[material.status]
        return (
          material.ownerId === call.me.id &&
          material.status !== 'deleted' &&
          (isQueryStayPublish !== 'true' || unpublished.includes(material.status)) &&
          (!marketEnable || worded.marketEnable === marketEnable) &&
          (!authFlag || worded.authFlag === authFlag) &&
          (mentions(goodsName, material.goodsName) || String(material.goodsId) === goodsName)
        )
      })
      // Sorting is stable, so among equal times the reversal puts the later rows first.
      const newest = rows
        .toReversed()
        .sort((a, b) => (a.updateTime < b.updateTime ? 1 : a.updateTime > b.updateTime ? -1 : 0))
      return call.page(newest, (material) => ({
        ...managedGoods(world, material),
        // Goods can be taken out of one library alone: each lists them under a number of its own.
        goodsSkuId: `${material.id}-${queryLibrary || 0}`,
      }))
    }),
    post('/store/goods/goods/create', publishForm, ({ me, body }) => String(save(me, body).goodsId)),
    put('/store/goods/goods/update/:id', publishForm, (call) => {
      save(call.me, call.body, own(call.id(), call.me))
    }),
    get('/store/goods/goods/updateGoodsSaleId/:id', (call) => void own(call.id(), call.me)),
    post(
      '/store/goods/goods/updateGoods',
      v.looseObject({
        goodsId: ids,
        categoryPath: maybe(text),
        price: none(number),
        brandId: none(id),
        isPublicLibrary: maybe(v.boolean()),
        brandGoodsTagList: maybe(v.array(v.looseObject({ id }))),
      }),
      ({ me, body }) => {
        // A price of 0 counts as given, but an empty path, an unknown brand or an empty tag list
        // changes nothing, and `isPublicLibrary` can only switch its flag on.
        const { goodsId, categoryPath, price, brandId, isPublicLibrary, brandGoodsTagList } = body
        // What the form left empty stays as it is.
        const given: Partial<Material> = {
          ...(categoryPath && { categoryPath: categoryPath.split(',') }),
          ...(price !== undefined && { price }),
          ...(brandId && brands.get(brandId) && { brandId }),
          ...(isPublicLibrary && { publicLibrary: 1 }),
          ...(brandGoodsTagList?.length && { brandTagIds: brandGoodsTagList.map((tag) => tag.id) }),
        }
        each(goodsId.map(String), me, unpublished, given)
      },
    ),

    put('/store/goods/goods/upGoodsIds', nothing, (call) => {
      // Type 0, or one that is missing or out of range, sends unpublished goods to the audit.
      // Types 1 to 4 put passed goods into one more library: 3 sets `brandLibrary`.
      const library = libraries[Number(call.query.type)]
      if (!library || library === 'originalLibrary') {
        each(call.list('goodsId'), call.me, unpublished, { status: 'waiting', authMessage: '', authImages: '' })
      } else each(call.list('goodsId'), call.me, ['passed'], { [library]: 1 })
    }),
    put('/store/goods/goods/underGoodsSkuId', nothing, (call) => {
      for (const listed of call.list('goodsSkuId')) {
        // The list above made these ids: '30001-1' is material 30001 in the public library. An id
        // without a code falls back on the query's type.
        const [material = '', code] = listed.split('-')
        const library = libraries[Number(code ?? call.query.type)]
        if (library) change(own(goodsIdOf(Number(material)), call.me), { [library]: 0 })
      }
    }),
    put('/store/goods/goods/underOriginalGoodsId', nothing, (call) => {
      const isAuditor = auditors.includes(call.me.role)
      for (const goodsId of call.list('goodsId')) {
        // Auditors may take down goods of others, and numbers they give that find nothing are
        // skipped. Owners can take down only what has passed.
        const material = isAuditor ? managed(world, Number(goodsId)) : own(Number(goodsId), call.me, ['passed'])
        // It keeps its places in the libraries, and is back there when it is published again.
        if (material) change(material, { status: 'down' })
      }
    }),
    ...['revoke', 'revokeGoodsList'].map((path) =>
      put(`/store/goods/goods/${path}`, nothing, (call) =>
        each(call.list('goodsId'), call.me, ['waiting'], { status: 'draft' }),
      ),
    ),
    ...['delete', 'deleteGoodsByIds'].map((path) =>
      put(`/store/goods/goods/${path}`, nothing, (call) => {
        const goods = call.list('goodsId').map((goodsId) => own(Number(goodsId), call.me, unpublished))
        for (const material of goods) {
          // Assets name the SKU. Bought goods keep their record under the status 'deleted', for
          // the buyers still read it; the rest are removed outright.
          const isBought = assets.find(({ skuId }) => skuId === material.id)
          if (isBought) change(material, { status: 'deleted' })
          else materials.remove(material)
        }
      }),
    ),
  ]
}
