// Front API: goods of the wholesale mall, and the categories of mall and shops.
import { service } from '@/core/operation'

const front = service('city_list', 'login')

/** Wholesale goods. */
export const airGuardProducts = front.get('/api/front/airGuard/products')
/** Categories of goods in two levels: 2 as `buyType` of the wholesale mall, 0 of the shops. */
export const getDataCategory = front.get('/api/front/getDataCategory')
