import type { BrandMemberProduct } from '#contract/records/brandProduct'

/** Addresses of a product's pictures, the main one first. */
export const picturesOf = ({ image }: Pick<BrandMemberProduct, 'image'>) =>
  (image ?? '').split(',').filter((address) => address.trim())

const blank = {
  storeName: '',
  brand: '',
  productSpecifications: '',
  length: '',
  wide: '',
  high: '',
  volume: '',
  weight: '',
  remark: '',
  supplyPrice: '',
  salesPrice: '',
  unit: '件',
  salesArea: '',
  supplyDay: '现货',
  stockState: '现货',
  styleTag: '',
  categoryTag: '',
  image: '',
}

type Name = keyof typeof blank
type ProductFields = { id: number } & Record<Name, string | number>

/** A product as its form takes it up. What it lacks is empty, but for prices and the unit. */
export function fieldsOf(product: BrandMemberProduct): ProductFields {
  const names = Object.keys(blank) as Name[]
  const known = Object.fromEntries(names.map((name) => [name, product[name] ?? ''])) as Record<Name, string | number>
  const { unit, supplyPrice, salesPrice } = known
  return {
    ...known,
    id: product.id,
    unit: unit || '件',
    supplyPrice: supplyPrice || 0,
    salesPrice: salesPrice || 0,
  }
}

/** What was typed, as it is saved: an emptied price counts as none. */
export const tidied = ({
  styleTag,
  categoryTag,
  supplyPrice,
  salesPrice,
  ...fields
}: ProductFields): ProductFields => ({
  ...fields,
  styleTag: String(styleTag).trim(),
  categoryTag: String(categoryTag).trim(),
  supplyPrice: Number(supplyPrice || 0),
  salesPrice: Number(salesPrice || 0),
})
