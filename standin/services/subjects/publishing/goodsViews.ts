/*
 * Turns a stored material into the shapes that pages read: a card for those who look for goods and
 * a fuller row for those who manage them. Both start from `shared`, which also splits the one
 * stored status into the audit's word and the sale's word through `wording`. `managed` finds a
 * material by its goods number for the code that shows or changes it.
 */
import type { AuditState, GoodsCard, ManagedGoods, SaleState } from '#contract/records/goods'
import type { World } from '../../world'
import { categoryNames } from './categories'
import { type Material, materialIdOf, type MaterialState } from './records'

/** How the audit and the sale word what is one state here. */
export const wording: Record<MaterialState, { authFlag: AuditState | null; marketEnable: SaleState }> = {
  draft: { authFlag: null, marketEnable: 'DRAFT' },
  waiting: { authFlag: 'TOBEAUDITED', marketEnable: 'UPPER' },
  passed: { authFlag: 'PASS', marketEnable: 'UPPER' },
  refused: { authFlag: 'REFUSE', marketEnable: 'UPPER' },
  down: { authFlag: 'PASS', marketEnable: 'DOWN' },
  deleted: { authFlag: 'PASS', marketEnable: 'DOWN' },
}

/** Goods by their number, unless their seller has deleted them. */
export function managed({ materials }: World, goodsId: number) {
  // Goods 70001 are looked up as material 30001. Deleted goods give undefined just as unknown
  // numbers do, so callers can't tell the two apart.
  const material = materials.get(materialIdOf(goodsId))
  return material?.status === 'deleted' ? undefined : material
}

/** Who decides on what others upload. */
export const auditors = ['SYSTEM_ADMIN', 'CLOUD_ADMIN']

/** A picture in the size that lists show. */
export const small = (picture = '') => picture && `${picture}?x-oss-process=style/400X400`

/**
 * Holds no ids of the goods themselves, since the two views use `id` for different numbers.
 */
function shared({ brands }: World, material: Material) {
  const { goodsName, pictures, price, length, width, height, model, brandId, mqClassificationId } = material
  const brand = brands.get(brandId ?? 0)
  return {
    goodsName,
    thumbnail: small(pictures[0]),
    price,
    length,
    width,
    height,
    dmInfo: JSON.stringify(model),
    brandId: brandId ? String(brandId) : undefined,
    brandName: brand?.brandName,
    brandUrl: brand?.brandLogo,
    mqClassificationId,
    ...wording[material.status],
  }
}

/**
 * Here `id` is the SKU's and `goodsId` the goods number. A draft's null `authFlag` becomes
 * undefined, as the card has no null for it.
 */
export function goodsCard(world: World, material: Material): GoodsCard {
  const { authFlag, ...rest } = shared(world, material)
  const goodsId = String(material.goodsId)
  return {
    ...rest,
    id: String(material.id),
    goodsId,
    spuId: goodsId,
    categoryId: material.categoryPath.at(-1) ?? '',
    categoryPath: material.categoryPath.join(','),
    categoryNamePath: categoryNames(material.categoryPath).join(','),
    authFlag: authFlag ?? undefined,
  }
}

/**
 * Here `id` is the goods number and `goodsSkuId` the SKU's. The spread of `shared` must come
 * first: `thumbnail` below replaces its reduced picture with the full cover, and the reduced one
 * moves to `small`.
 */
export function managedGoods(world: World, material: Material): ManagedGoods {
  const { originalLibrary, enterpriseLibrary, brandLibrary, publicLibrary, districtLibrary } = material
  const { fileSize, authMessage, authImages, createTime, updateTime, reviewTime, ownerId } = material
  return {
    ...shared(world, material),
    id: String(material.goodsId),
    goodsSkuId: String(material.id),
    thumbnail: material.pictures[0] ?? '',
    small: small(material.pictures[0]),
    originalLibrary,
    enterpriseLibrary,
    brandLibrary,
    publicLibrary,
    districtLibrary,
    fileSize,
    authMessage,
    authImages,
    createTime,
    updateTime,
    reviewTime,
    saleId: material.saleIds.join(','),
    categoryPath: material.categoryPath.join(','),
    categoryPathName: categoryNames(material.categoryPath).join(','),
    createBy: world.users.get(ownerId)?.realName ?? '',
    lxuUid: ownerId,
  }
}
