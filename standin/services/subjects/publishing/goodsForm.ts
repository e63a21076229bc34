/*
 * Checks the form by which goods are published and turns it into the fields that a record keeps.
 * `publishForm` settles the raw input first, and `fieldsOf` then fills gaps with defaults, splits
 * joined texts and finds the brand's id by its exact name.
 */
import * as v from 'valibot'
import { id, maybe, none, number, text } from '../../http/shapes'
import type { World } from '../../world'
import type { Material } from './records'

/**
 * Whatever `Number` turns into 1 counts as set: 1, '1' and true give 1, while 2, 'true' and a
 * missing field give 0.
 */
const flag = v.optional(
  v.pipe(
    v.unknown(),
    v.transform((value) => (Number(value) === 1 ? 1 : 0)),
  ),
  0,
)
const tagged = maybe(v.array(v.looseObject({ tagId: id })))
/**
 * The model arrives as JSON text. Broken JSON or an unknown class fails here, and the fallback in
 * the form then makes it undefined instead of refusing the whole form.
 */
const model = v.pipe(
  v.string(),
  v.parseJson(),
  v.object({ id: v.union([v.number(), v.string()]), class: v.picklist(['mod', 'mat', 'group', 'project']) }),
)

/** The form by which goods are published. */
export const publishForm = v.looseObject({
  goodsName: maybe(text),
  categoryPath: maybe(text),
  price: none(number),
  goodsGalleryList: maybe(v.array(v.string())),
  goodsVideo: maybe(text),
  brandName: maybe(text),
  brandGoodsTag: tagged,
  goodsTagList: tagged,
  customTag: maybe(text),
  districtId: none(id),
  saleId: maybe(text),
  versionUrl: maybe(text),
  exUrl: maybe(text),
  intro: maybe(text),
  mqClassificationId: none(id),
  dmInfo: v.fallback(maybe(model), undefined),
  originalLibrary: flag,
  enterpriseLibrary: flag,
  brandLibrary: flag,
  publicLibrary: flag,
  districtLibrary: flag,
  draft: maybe(v.boolean()),
})
export type PublishForm = v.InferOutput<typeof publishForm>

/**
 * '1,,2' gives ['1', '2']. Without the filter an empty text would give [''], and `saleIds` would
 * hold a 0.
 */
const listed = (values?: string | null) => (values ?? '').split(',').filter(Boolean)

/** What the form says, as records keep it. */
export function fieldsOf({ brands }: World, form: PublishForm) {
  const { originalLibrary, enterpriseLibrary, brandLibrary, publicLibrary, districtLibrary, dmInfo } = form
  return {
    goodsName: form.goodsName ?? '',
    categoryPath: listed(form.categoryPath),
    price: form.price ?? 0,
    pictures: form.goodsGalleryList ?? [],
    video: form.goodsVideo ?? undefined,
    brandId: brands.find(({ brandName }) => brandName === form.brandName)?.id,
    brandTagIds: form.brandGoodsTag?.map(({ tagId }) => tagId) ?? [],
    tagIds: form.goodsTagList?.map(({ tagId }) => tagId) ?? [],
    customTag: form.customTag ?? '',
    districtId: form.districtId,
    saleIds: listed(form.saleId).map(Number),
    versionUrl: form.versionUrl ?? '',
    exUrl: form.exUrl ?? '',
    intro: form.intro ?? '',
    mqClassificationId: form.mqClassificationId,
    originalLibrary,
    enterpriseLibrary,
    brandLibrary,
    publicLibrary,
    districtLibrary,
    ...(dmInfo && { model: dmInfo }),
  } satisfies Partial<Material>
}
