import type { World } from '../../world'
import { regionText } from '../platform/regions'

export const styles = ['现代简约', '奶油风', '新中式', '侘寂', '轻法式', '原木风', '意式极简']

/** A flat of one of the estates, as projects tell where they are. */
export function seedHome({ estates }: World, index: number) {
  const homes = estates.where(({ orgIds }) => orgIds.length > 0)
  const home = homes[index % homes.length]
  const type = home?.houseTypes[index % 4]
  const codes = { provinceCode: home?.provinceCode, cityCode: home?.cityCode, areaCode: home?.areaCode }
  const geoName = regionText(...Object.values(codes)) + (home?.address ?? '')
  return { home, type, fields: { ...codes, geoId: home?.areaCode, geoName, detailAddress: home?.address ?? '' } }
}
