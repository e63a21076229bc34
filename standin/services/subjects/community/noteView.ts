import type { Note as Shown } from '#contract/records/note'
import type { World } from '../../world'
import type { User } from '../account/records'
import { isBond, type Bond } from '../library/records'
import { productView } from '../mall/productView'
import type { Note } from './records'

/** A note with its author, what it refers to, and what readers thought of it. */
export function noteView(world: World, note: Note, reader?: User): Shown {
  const { bonds, users, tags, products, brands, estates } = world
  const author = users.get(note.authorId)
  const operator = users.get(note.operationUid ?? 0)
  const about = bonds.where(({ of, target }) => of === 'note' && target === note.id)
  const count = (kind: Bond['kind']) => about.filter((bond) => isBond(bond, kind, 'note', note.id))
  const [likes, stars] = [count('like'), count('collect')]
  const isMine = ({ userId }: Bond) => userId === reader?.id
  return {
    ...note,
    coverUrl: note.coverUrl || note.imageInfo?.split(',')[0],
    createBy: note.authorId,
    createByName: author?.nickname,
    avatar: author?.avatar,
    systemTags: note.tagIds.flatMap((id) => tags.get(id) ?? []),
    productList: note.productIds.flatMap((id) => {
      const product = products.get(id)
      return product ? [productView(world, product)] : []
    }),
    brandName: brands.get(note.brandId ?? 0)?.brandName,
    houseName: estates.get(note.housesId ?? 0)?.name,
    operationName: operator?.nickname,
    originatorName: author?.realName,
    likeNum: likes.length,
    starNum: stars.length,
    like: likes.some(isMine),
    star: stars.some(isMine),
  }
}
