import type { BrandGoodsTag, Tag } from '#contract/records/category'
import type { MaterialGoodsRecord } from '#contract/records/goods'
import type { StoreBrand } from '#contract/records/organisation'
import type { MallSkuEntry } from '#contract/records/product'
import { addressOf, attachmentsOf } from '@/components/preview/attachments'
import type { UploadEntry } from '@/core/forms/useUploadList'
import { idOf, sameId } from '@/core/values/ids'
import { listOf } from '@/core/values/lists'
import { libraries, type Library } from '../libraries'

/** Products of the mall; of some only the number is known. */
type Linked = Partial<MallSkuEntry> & Pick<MallSkuEntry, 'id'>

/** Sent with every save as the record holds them: the form has no fields for them. */
const carried = {
  salesModel: 'RETAIL',
  goodsType: 'VIRTUAL_GOODS',
  templateId: '0',
  sellingPoint: '1',
  release: true,
  recommend: false,
  state: false,
  updateSku: true,
  regeneratorSkuFlag: false,
  goodsParamsDTOList: [] as unknown[],
  storeCategoryPath: '',
  goodsUnit: '',
  mobileIntro: '',
}

/** What the form for goods holds. */
export const blank = {
  ...carried,
  checkList: [] as Library['value'][],
  districtId: '' as number | '',
  categoryPath: [] as string[],
  categoryName: [] as string[],
  mqClassificationId: '' as number | '',
  brand: undefined as Partial<StoreBrand> | undefined,
  /** Of the brand as it was loaded. One that is chosen here is known to the service by its name. */
  brandId: '',
  brandGoodsTag: [] as number[][],
  goodsTagList: [] as Tag[],
  customTag: [] as string[],
  goodsName: '',
  goodsImgCover: [] as UploadEntry[],
  goodsImgList: [] as UploadEntry[],
  goodsVideoList: [] as UploadEntry[],
  dmInfo: '',
  priceRadio: 1 as 1 | 2 | 3,
  price: '' as number | string,
  versionUrlList: [] as UploadEntry[],
  isSyncUpdate: true,
  intro: '',
  exUrl: '',
  skuList: [] as object[],
  linked: [] as Linked[],
}
export type Publication = typeof blank

/** The way from a brand's top class to one of its classes. */
export const wayTo = ({ parentId, id }: BrandGoodsTag) => (parentId ? [parentId, id] : [id])

const pictureAt = (url: string): UploadEntry => ({ url, type: url.includes('.png') ? 'image/png' : '' })

/** Where nothing was chosen, records hold nothing or an empty text. */
const given = <T extends object>(record: T) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as T

/** Goods as the form takes them up. What belongs to them is looked up elsewhere, and may be missing. */
export function toPublication(
  goods: MaterialGoodsRecord,
  { tags = [], linked }: { tags?: BrandGoodsTag[]; linked?: Linked[] },
): Partial<Publication> {
  const pictures = (goods.goodsGalleryList ?? []).map(pictureAt)
  const fixed = Object.keys(carried) as (keyof MaterialGoodsRecord)[]
  return {
    ...given(Object.fromEntries(fixed.map((name) => [name, goods[name]]))),
    ...given({
      districtId: goods.districtId,
      mqClassificationId: goods.mqClassificationId,
      categoryName: goods.categoryName,
      brandId: goods.brandId,
      goodsName: goods.goodsName,
      dmInfo: goods.dmInfo,
      price: goods.price,
      intro: goods.intro,
      exUrl: goods.exUrl,
    }),
    checkList: libraries.filter(({ key }) => goods[key]).map(({ value }) => value),
    categoryPath: listOf(goods.categoryPath),
    brand: goods.brandName ? { name: goods.brandName, logo: goods.brandLogo } : undefined,
    brandGoodsTag: (goods.brandTagList ?? []).map((tag) =>
      wayTo(tags.find(({ id }) => sameId(id, tag.id)) ?? { ...tag, status: true }),
    ),
    goodsTagList: goods.tagList ?? [],
    customTag: listOf(goods.customTag),
    goodsImgCover: pictures.slice(0, 2),
    goodsImgList: pictures.slice(2),
    goodsVideoList: goods.goodsVideo ? [{ url: goods.goodsVideo }] : [],
    priceRadio: parseFloat(String(goods.price)) === 0 ? 3 : 1,
    versionUrlList: attachmentsOf(goods.versionUrl).map((file) => ({ url: addressOf(file), name: file.name })),
    isSyncUpdate: Boolean(goods.isSyncUpdate),
    skuList: (goods.skuList ?? []).map(({ cost, price, quantity, sn, id, original }) => ({
      cost,
      price,
      quantity,
      sn,
      id,
      images: [{ url: original, name: null, status: null }],
    })),
    linked: linked ?? listOf(goods.saleId).map((id) => ({ id: idOf(id) })),
  }
}

const addresses = (files: UploadEntry[]) => files.map(({ url }) => url)

/** What the services take. `tags` names the brand's classes. */
export function toBody(publication: Publication, tags: Tag[], draft: boolean) {
  const { checkList, brand, linked, goodsImgCover, goodsImgList, goodsVideoList, versionUrlList, ...fields } =
    publication
  const { priceRadio: _, ...kept } = fields
  const pictures = addresses([...goodsImgCover, ...goodsImgList])
  return {
    ...kept,
    ...Object.fromEntries(libraries.map(({ key, value }) => [key, checkList.includes(value) ? 1 : 0])),
    isSyncUpdate: fields.isSyncUpdate ? 1 : 0,
    brandGoodsTag: fields.brandGoodsTag.map((way) => {
      const tagId = way.at(-1)
      return { tagId, tagName: tags.find(({ id }) => sameId(id, tagId))?.name, type: 2 }
    }),
    goodsTagList: fields.goodsTagList.map(({ id }) => ({ tagId: id })),
    customTag: fields.customTag.join(),
    categoryPath: fields.categoryPath.join(),
    versionUrl: addresses(versionUrlList).join(),
    goodsGalleryFiles: pictures.map((url) => ({ url })),
    goodsGalleryList: pictures,
    goodsVideo: addresses(goodsVideoList).join(),
    saleId: linked.map(({ id }) => id).join(),
    brandName: brand?.name,
    draft,
  }
}
