import type { Region } from '#contract/records/platform'

/** How places of each level end, in the order in which they are looked for. */
const endings = {
  province: ['省', '自治区', '市'],
  city: ['市', '自治州', '地区', '盟'],
  area: ['区', '县', '市', '旗'],
}

/** Parts a text behind the first of these words that it has. Something must stand before the word. */
function part(text: string, words: string[]) {
  const word = words.find((word) => text.includes(word, 1))
  const end = word ? text.indexOf(word, 1) + word.length : 0
  return [text.slice(0, end), text.slice(end)] as const
}

function called(regions: Region[] | undefined, place: string, ending: RegExp) {
  const name = place.replace(ending, '')
  return name ? regions?.find((region) => region.name.includes(name)) : undefined
}

/**
 * The regions that an address names, from the province down, as far as they are known. Some cities are provinces: their
 * districts stand below a part of the city that nobody writes.
 */
export function parseAddress(text: string, provinces: Region[]): Region[] {
  const [provincePart, inProvince] = part(text, endings.province)
  const [cityPart, inCity] = part(inProvince, endings.city)
  const [areaPart] = part(inCity, endings.area)
  const areaIn = (regions?: Region[]) => called(regions, areaPart, /区|县|市|旗$/)

  const province = called(provinces, provincePart, /省|自治区|市$/)
  if (!province) return []
  const city = called(province.child, cityPart, /市|自治州|地区|盟$/)
  if (city) return [province, city, areaIn(city.child)].filter((region) => region !== undefined)
  const cities = province.name.includes('市') ? (province.child ?? []) : []
  const area = areaIn(cities.flatMap(({ child = [] }) => child))
  return area ? [province, cities.find(({ child }) => child?.includes(area))!, area] : [province]
}
