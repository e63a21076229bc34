import type { World } from '../../world'
import { addItems } from '../platform/dictionaries'

export const after = ['platform']

export function seed(world: World) {
  // What a factory's quote is filed under, and the brand's commission on it in percent.
  addItems(world, 'INQUIRY_CONFIG', { DEFAULT_CATEIDS: '1069', DEFAULT_COMMISSION_RATE: '10' })
}
