/*
 * Puts together what the page of one SKU shows, for a given reader. `isAssetOf` decides whether
 * the reader or their organisation has bought it, which both marks the reply and opens goods that
 * are off sale. The rest is joined from the material, its brand, its owner and its organisation.
 */
import type { GoodsSkuReply } from '#contract/records/goods'
import { found, refuse } from '../../http/answers'
import type { World } from '../../world'
import type { User } from '../account/records'
import { categoryNames } from '../publishing/categories'
import { goodsCard, wording } from '../publishing/goodsViews'
import type { Asset } from './records'

/** What a user bought is also their organisation's. */
export const isAssetOf =
  ({ id, orgId }: User, sku: number) =>
  (asset: Asset) =>
    asset.skuId === sku && (asset.userId === id || (orgId !== undefined && asset.orgId === orgId))

/** Goods with all that their page shows. */
export function goodsSku(world: World, sku: number, reader: User): GoodsSkuReply {
  const { materials, users, orgs, brands, assets } = world
  const material = found(materials.get(sku), '素材')
  // A reader without an organisation is matched by their own id alone; otherwise two missing
  // organisations would count as the same one.
  const isBuyAsset = Boolean(assets.find(isAssetOf(reader, sku)))
  // Buyers go on seeing goods whatever became of them. The owner sees them too, until they are
  // deleted.
  const isSeen = isBuyAsset || (material.ownerId === reader.id && material.status !== 'deleted')
  if (wording[material.status].marketEnable === 'DOWN' && !isSeen) refuse('该素材已下架')
  const { pictures, fileSize, length, width, height, mqClassificationId, video: goodsVideo } = material
  // A material may have no brand. The lookup then goes by 0, and without a result `goodsBrands`
  // stays empty.
  const brand = brands.get(material.brandId ?? 0)
  const specImage = pictures.map((url) => ({ url }))
  // An empty `intro` is replaced as well as a missing one, by the name and all pictures.
  return {
    data: {
      ...goodsCard(world, material),
      intro:
        material.intro ||
        `<p>${material.goodsName}</p>${pictures.map((url) => `<p><img src="${url}" alt=""></p>`).join('')}`,
      saleId: material.saleIds.join(',') || undefined,
      specList: [{ specName: 'images', specImage }],
      goodsGalleryList: pictures,
      goodsVideo,
      big: pictures[0] ?? '',
      createTime: material.createTime,
      createBy: users.get(material.ownerId)?.realName ?? '',
      companyName: orgs.get(material.orgId ?? 0)?.name,
    },
    goodsSkuId: String(sku),
    categoryName: categoryNames(material.categoryPath),
    goodsBrands: brand
      ? [{ id: brand.id, brandName: brand.brandName, brandLogo: brand.brandLogo, productName: material.goodsName }]
      : [],
    fileSize,
    length,
    width,
    height,
    mqClassificationId,
    isBuyAsset,
  }
}
