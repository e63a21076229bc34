import { decorationNames, readEstate } from '#contract/estates'
import type { Estate } from '#contract/records/estate'

/** A wide one takes two columns. */
export type Fact = [label: string, value: unknown, wide?: 'wide']

/** What is known of an estate beside its name and place, in the order in which it is told and asked. */
export function factsOf(estate: Estate): Fact[] {
  const { info, spec, decoration } = readEstate(estate)
  return [
    ['开发商', estate.developerName],
    // Most are sold finished: so they are taken where nothing else was entered.
    ['装修标准', decorationNames[decoration] ?? '精装'],
    ['容积率', info.density],
    ['产权年限', info.property_right_period],
    ['燃气', info.gas],
    ['物业公司', estate.propertyCompanyName],
    ['物业类型', info.property_type],
    ['绿化率', info.green_rate],
    ['车位配比', info.parking_ratio],
    ['供暖', info.eating],
    ['规划楼栋', info.building_num],
    ['规划户数', info.building_house_num],
    ['物业费用', info.property_fee],
    ['楼盘特色', spec],
  ]
}
