import type { GoodsCategoryNode } from '#contract/records/category'
import type { Note } from '#contract/records/note'
import { toPage } from '@/core/lists/page'
import { payload } from '@/core/request'
import { sameId } from '@/core/values/ids'
import { getCategory, goodsCategories } from '@/services/buyerMallApi'
import { queryNodeByBrandName } from '@/services/buildCompanyApi'

/** Where the goods of a brand stand, and how it introduces itself. */
interface BrandShelf {
  categories: GoodsCategoryNode[]
  note?: Note | null
}

/** The top categories that hold goods of a brand, and its introduction. Without a brand, all categories. */
export async function brandShelf(brandName: string | number): Promise<{ code: number; data: BrandShelf }> {
  const { rows: categories } = toPage(await getCategory(0))
  if (brandName === '') return { code: 200, data: { categories } }
  const categoryIds = categories.map(({ id }) => id).join()
  const [held, note] = await Promise.all([
    goodsCategories({ categoryIds, brandName }).then(toPage),
    // The goods are what users come for.
    payload(queryNodeByBrandName({ brandName })).catch(() => null),
  ])
  return {
    code: 200,
    data: { categories: categories.filter(({ id }) => held.rows.some((one) => sameId(one, id))), note },
  }
}
