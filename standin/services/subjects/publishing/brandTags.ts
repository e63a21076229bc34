import type { BrandGoodsTag } from '#contract/records/category'
import type { World } from '../../world'
import type { BrandLabel } from './records'

export const inOrder = (labels: BrandLabel[]) => labels.toSorted((one, other) => other.sort - one.sort)

/** The classes of a brand, as whoever sorts or looks for its goods chooses among them. */
export const brandTags = ({ brandLabels }: World, brandId: number): BrandGoodsTag[] =>
  inOrder(brandLabels.where((label) => label.brandId === brandId)).map(({ id, name, parentId, status }) => ({
    id,
    name,
    parentId,
    status,
  }))
