import type { Tag } from '#contract/records/category'

/** What a user has chosen in the filters above the goods of a library. */
export interface GoodsQuestion {
  keyword: string
  /** Ids of the chosen categories, from the top one down. */
  path: string[]
  isPay?: boolean
  /** On sale since today, this week or this month. */
  releaseTime?: number
  tags: Tag[]
  /** Ids of classes by which the brand arranges its goods. */
  classes: number[]
}

const ofBrand = (fixed: object) => 'brandNames' in fixed && Boolean(fixed.brandNames)

/** The search that the services understand. What the page fixes goes before all but the keyword. */
export const goodsQuery = ({ keyword, path, isPay, releaseTime, tags, classes }: GoodsQuestion, fixed: object) => ({
  sort: 'releaseTime',
  order: 'desc',
  activeCate: 0,
  ...(ofBrand(fixed) && { brandTagIdS: classes.join() }),
  categoryId: path.join(),
  neSourceBrandId: true,
  isPay: isPay ?? '',
  releaseTime: releaseTime ?? '',
  tagNames: tags.flatMap(({ name }) => name || []).join(),
  tagIds: tags.map(({ id }) => id).join(),
  isSaleId: '',
  ...fixed,
  ...(keyword.trim() && { keyword: keyword.trim(), sort: '' }),
})
