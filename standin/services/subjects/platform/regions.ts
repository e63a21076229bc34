import type { Region } from '#contract/records/platform'
import lines from './regions.txt?raw'

interface Place extends Region {
  child: Place[]
}

/**
 * A line that begins a province holds two digits and its name; each line below it a city and its districts, whose
 * digits complete the code.
 */
function read(): Place[] {
  let id = 0
  const region = (code: string, name: string): Place => ({
    cityId: Number(code.padEnd(6, '0')),
    id: ++id,
    name,
    child: [],
  })
  const provinces: Place[] = []
  let province = ''
  for (const line of lines.trim().split('\n')) {
    const [first = '', ...districts] = line.split(' ')
    const digits = first.slice(0, 2)
    if (districts.length) {
      const city = region(province + digits, first.slice(2))
      city.child = districts.map((district) => region(province + digits + district.slice(0, 2), district.slice(2)))
      provinces.at(-1)?.child.push(city)
    } else {
      province = digits
      provinces.push(region(digits, first.slice(2)))
    }
  }
  return provinces
}

export const regions = read()

const names = new Map<number, string>()
const remember = ({ cityId, name, child }: Place) => {
  names.set(cityId, name)
  child.forEach(remember)
}
regions.forEach(remember)

/** Province, city and district in one text; a city that is its own province is named once. */
export const regionText = (...codes: (number | undefined)[]) =>
  [...new Set(codes.map((code) => names.get(code ?? 0) ?? ''))].join('')
