/*
 * Builds the full record of one goods item, from the manager's view plus what only the form needs,
 * such as tags, gallery and rights files. Tag ids kept on the material are turned into whole tags
 * by filtering the known ones, so ids that match none drop out, and the order is that of the tag
 * lists.
 */
import type { MaterialGoodsRecord } from '#contract/records/goods'
import type { World } from '../../world'
import { brandTags } from './brandTags'
import { categoryNames, tagGroups } from './categories'
import { managedGoods } from './goodsViews'
import type { Material } from './records'

const tags = tagGroups.flatMap(({ subTagList }) => subTagList)

/** Goods with all that the form for them holds. */
export function goodsRecord(world: World, material: Material): MaterialGoodsRecord {
  const { categoryPathName: _names, small: _small, ...goods } = managedGoods(world, material)
  // This `id` is that of the SKU, while the one within `goods` is the goods number: SKU 30001
  // belongs to goods 70001.
  const { id, price, pictures, video, model, brandId = 0, brandTagIds, tagIds } = material
  return {
    ...goods,
    categoryName: categoryNames(material.categoryPath),
    brandLogo: world.brands.get(brandId)?.brandLogo,
    brandTagList: brandTags(world, brandId).filter((tag) => brandTagIds.includes(tag.id)),
    tagList: tags.filter((tag) => tagIds.includes(tag.id)),
    customTag: material.customTag,
    districtId: material.districtId,
    goodsGalleryList: pictures,
    goodsVideo: video,
    sourceId: String(model.id),
    publicPrice: price,
    districtPrice: price,
    versionUrl: material.versionUrl,
    intro: material.intro,
    exUrl: material.exUrl,
    isSyncUpdate: 1,
    skuList: [{ id: String(id), sn: `SN${id}`, cost: 0, price, quantity: 99_999, original: pictures[0] ?? '' }],
  }
}
