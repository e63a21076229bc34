// Front API: goods of the wholesale mall, and the categories of mall and shops.
import type { ProductCategory } from '#contract/records/category'
import type { Product } from '#contract/records/product'
import type { Rows } from '#contract/records/rows'
import { front } from './platform'

/** Wholesale goods. */
export const airGuardProducts = front.get<Rows<Product>>('/api/front/airGuard/products')
/** Categories of goods in two levels: 2 as `buyType` of the wholesale mall, 0 of the shops. */
export const getDataCategory = front.get<ProductCategory[], [query: { buyType: 0 | 2 }]>('/api/front/getDataCategory')
