import type { ModelInfo } from '#contract/records/goods'
import { platformNumbers } from '#contract/platformNumbers'
import { drawn, here } from '../../http/addresses'
import { dice, type Dice } from '../../pictures/canvas'
import { tonesOf, type Tone } from '../../pictures/tones'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { firstProductId } from '../mall/records'
import { categories, shelves, styles, tagOf, type Shelf } from './categories'
import { firstGoodsId, goodsIdOf, type Material, type MaterialState } from './records'
import { lettersOf, makersOf } from './seedBrands'

const { showcaseCategories } = platformNumbers(0)

/** How many goods each last category holds. */
const [single, surfaces] = categories
const share = (top?: string) => (top === single?.id ? 280 : top === surfaces?.id ? 300 : 90)

/** Most are on sale; some wait, were refused, are drafts or were taken down. */
const states = new Map<number, MaterialState>([
  [7, 'waiting'],
  [17, 'refused'],
  [27, 'draft'],
  [37, 'down'],
])
const stateOf = (number: number) => states.get(number % 120) ?? 'passed'

/** What goods are made of, what they are called and how large they are, as catalogues put it. */
function nameOf(
  { names, room, nouns, made }: Shelf,
  { of }: Dice,
  words: Record<'brand' | 'style' | 'tone' | 'model' | 'size', string>,
) {
  const { brand, style, tone, model, size } = words
  if (names[0] === single?.name) return `${brand} ${style} ${room} ${tone}${of(made)}${of(nouns)} ${model} ${size}mm`
  if (names[0] === surfaces?.name) return `${brand} ${tone}${of(made)}${of(nouns)} ${model} ${size}mm`
  return `${brand} ${style}${of(nouns)} ${model}`
}

const classes: Record<string, ModelInfo['class']> = {
  材质: 'mat',
  组合: 'group',
  百变筑映: 'project',
  数字展厅: 'project',
}

const scenes = Array.from({ length: 120 }, (_, scene) =>
  [0, 1, 2].slice(0, 1 + (scene % 3)).map((view) => drawn(`rooms/${scene + view}`)),
)

/** Goods by themselves, then in rooms. */
function picturesOf(drawing: string, hex: string, id: number) {
  const views = scenes[id % scenes.length] ?? []
  return drawing === 'room' ? views : [drawn(`goods/${drawing}-${hex}-${id}`), ...views]
}

/** Some goods are also sold as things in the mall: ids of those products. */
const productsOf = (number: number) =>
  number % 7 === 0 && number < 4200 && places[number]?.cost && places[number]?.drawing !== 'room'
    ? [firstProductId + number / 7]
    : []

/** In turns, so that any stretch of the list holds a bit of everything. */
const places = Array.from({ length: 300 }, (_, turn) => shelves.filter(({ path }) => turn < share(path[0]))).flat()

export const catalogueSize = places.length

/** Things of the mall that schemes are furnished with. */
const furniture = places.flatMap((_, number) => productsOf(number))
const furnishing = (id: number) =>
  [0, 1, 2, 3].slice(id % 4).map((turn) => furniture[(7 * id + 11 * turn) % furniture.length] ?? 0)

/** The goods that a place of the catalogue stands for: the same at every start, but for their dates. */
export function catalogueOf({ brands, orgs }: World) {
  const makers = new Map(shelves.map(({ names }) => [names[1], makersOf(names[1] ?? '')]))
  const designers = makersOf('组合')
  // Writing a time takes longer than everything else about goods.
  const days = Array.from({ length: 400 }, (_, day) => daysAgo(day))

  function goodsAt(number: number): Material {
    const shelf = places[number] as Shelf
    const id = firstGoodsId + number
    const chance = dice(id)
    const { of, between } = chance
    const brandId = of(makers.get(shelf.names[1]) ?? [])
    // Design companies model things of their own, too; those carry no brand.
    const designer =
      number % 31 === 7 && shelf.drawing !== 'room' ? brands.get(designers[number % designers.length] ?? 0) : undefined
    const brand = brands.get(brandId)
    const owner = designer ?? brand
    const { districtId } = orgs.get(owner?.orgId ?? 0) ?? {}
    const status = stateOf(number)
    const style = of(styles)
    const tone = of(tonesOf(shelf.drawing)) as Tone | undefined
    const [length = 0, width = 0, height = 0] = shelf.size.map((side) =>
      side > 300 ? side + 50 * between(-2, 2) : side,
    )
    const time = days[Math.floor((1 - number / places.length) ** 1.5 * 390)] ?? ''
    const model = `${lettersOf(brandId)} ${1000 + (id % 9000)}`
    const size = shelf.names[0] === surfaces?.name ? `${length}×${width}` : String(length)
    const modelClass = classes[shelf.names[0] ?? ''] ?? 'mod'
    return {
      id,
      goodsId: goodsIdOf(id),
      goodsName: nameOf(shelf, chance, {
        brand: (designer ? '原创' : brand?.brandName) ?? '',
        style,
        tone: tone?.name ?? '',
        model,
        size,
      }),
      categoryPath: shelf.path,
      pictures: picturesOf(shelf.drawing, tone?.hex.slice(1) ?? '0', id),
      video: number % 10 === 3 ? `${here}/files/films/walk.webm` : undefined,
      price: of(shelf.prices),
      length,
      width,
      height,
      fileSize: between(800, 48_000),
      // Schemes are projects of the companion client.
      model: { id: modelClass === 'project' ? 10_001 + (id % 400) : id, class: modelClass },
      mqClassificationId: (number % 12) + 1,
      brandId: designer ? undefined : brandId,
      brandTagIds: [brandId * 100 + 10 * between(1, 3) + between(1, 3)],
      tagIds: [tagOf(style), tagOf(shelf.room), tagOf(tone?.colour ?? '')].filter((tag) => tag !== undefined),
      customTag: '',
      saleIds: modelClass === 'project' ? furnishing(id) : productsOf(number),
      ownerId: owner?.ownerId ?? 0,
      orgId: owner?.orgId,
      districtId,
      originalLibrary: 1,
      enterpriseLibrary: 1,
      brandLibrary: 1,
      publicLibrary: number % 9 ? 1 : 0,
      // Districts show whole schemes, not single goods.
      districtLibrary: districtId && showcaseCategories.includes(shelf.path[0] ?? '') ? 1 : 0,
      status,
      recommendMaterial: number % 11 === 0,
      authMessage: status === 'refused' ? '贴图分辨率不足，请重新上传后提交' : undefined,
      intro: '',
      createTime: time,
      updateTime: time,
      reviewTime: status === 'waiting' || status === 'draft' ? undefined : time,
      releaseTime: time,
    }
  }
  return {
    goodsAt,
    all: () => places.map((_, number) => goodsAt(number)),
    /** Goods that the mall sells, with what they cost there. */
    sold: () =>
      places.flatMap(({ cost }, number) => productsOf(number).map((id) => ({ id, cost, goods: goodsAt(number) }))),
  }
}
