/*
 * Brands look up their organisations and owners, so accounts come first; goods arrive through a
 * callback.
 */
import type { World } from '../../world'
import { seedBrands } from './seedBrands'
import { catalogueOf } from './seedGoods'

export const after = ['account']

export const seed = seedBrands

export const stock = (world: World) => world.materials.stock(() => catalogueOf(world).all())
