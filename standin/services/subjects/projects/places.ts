import { id, none } from '../../http/shapes'

export const region = { provinceCode: none(id), cityCode: none(id), areaCode: none(id) }

type Place = Partial<Record<keyof typeof region, number>>

/** In the smallest region that was asked for. */
export const inRegion = (record: Place, { provinceCode, cityCode, areaCode }: Place) =>
  areaCode
    ? record.areaCode === areaCode
    : cityCode
      ? record.cityCode === cityCode
      : !provinceCode || record.provinceCode === provinceCode

/** Between two days, joined by a comma. */
export function within(time: string, days?: string | null) {
  const [first, last] = (days ?? '').split(',')
  return !first || !last || (time >= first && time.slice(0, 10) <= last)
}
