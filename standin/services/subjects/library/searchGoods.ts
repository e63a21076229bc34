import { daysAgo } from '../../times'
import type { World } from '../../world'
import type { Material } from '../publishing/records'

type Test = (goods: Material) => boolean

const day = () => daysAgo(0).slice(0, 10)
const monday = () => daysAgo((new Date().getDay() + 6) % 7).slice(0, 10)
/** Goods that went on sale today, this week, or this month. */
const since: Record<string, () => string> = { 1: day, 2: monday, 3: () => `${day().slice(0, 8)}01` }

/** What the words of a search are sought in. Records never change, so it is put together once for each. */
const texts = new WeakMap<Material, string>()
function textOf(goods: Material) {
  let text = texts.get(goods)
  if (text === undefined) texts.set(goods, (text = `${goods.goodsName} ${goods.customTag}`.toLowerCase()))
  return text
}

/** Every word has to stand there; a number may also be that of the goods, their SKU or their model. */
function keyword(asked: string): Test {
  const words = asked.toLowerCase().split(/\s+/)
  const isNumber = ({ id, goodsId, model }: Material, word: string) =>
    id === Number(word) || goodsId === Number(word) || String(model.id) === word
  return (goods) => words.every((word) => textOf(goods).includes(word) || isNumber(goods, word))
}

/** What a search can ask for, by the fields of its query: all of them narrow it. */
const filters: Record<string, (asked: string, world: World) => Test> = {
  keyword,
  categoryId: (path) => {
    const ids = path.split(',')
    return ({ categoryPath }) => ids.every((id) => categoryPath.includes(id))
  },
  categoryIds: (list) => {
    const ids = list.split(',')
    return ({ categoryPath }) => ids.some((id) => categoryPath.includes(id))
  },
  publicLibrary: () => (goods) => goods.publicLibrary === 1,
  enterpriseLibrary: () => (goods) => goods.enterpriseLibrary === 1,
  brandLibrary: () => (goods) => goods.brandLibrary === 1,
  districtLibrary: () => (goods) => goods.districtLibrary === 1,
  orgId: (id) => (goods) => goods.orgId === Number(id),
  districtId: (id) => (goods) => goods.districtId === Number(id),
  isPay: (paid) => (goods) => goods.price > 0 === (paid === 'true'),
  releaseTime: (span) => {
    const first = since[span]?.() ?? ''
    return (goods) => goods.releaseTime >= first
  },
  /** One of each row of tags. */
  tagIds: (list) => {
    const ids = list.split(',').map(Number)
    return ({ tagIds }) => ids.every((id) => tagIds.includes(id))
  },
  /** Several brands are joined by "@". */
  brandNames: (list, { brands }) => {
    const names = list.split('@')
    const ids = new Set(brands.where(({ brandName }) => names.includes(brandName)).map(({ id }) => id))
    return ({ brandId }) => ids.has(brandId ?? 0)
  },
  /** 0 asks for goods without a brand. */
  brandId: (id) => (goods) => (goods.brandId ?? 0) === Number(id),
  brandTagIdS: (list) => {
    const ids = list.split(',').map(Number)
    return ({ brandTagIds }) => brandTagIds.some((id) => ids.includes(id))
  },
  recommendMaterial: (only) => (goods) => only !== 'true' || goods.recommendMaterial,
  goodsGalleryNum: (least) => (goods) => goods.pictures.length >= Number(least),
  /** The same kind of goods as these, from other brands. */
  sourceGoodsSkuId: (id, { materials }) => {
    const source = materials.find(({ goodsId }) => goodsId === Number(id))
    const kind = source?.categoryPath.at(-1)
    return (goods) => goods.categoryPath.at(-1) === kind && goods.brandId !== source?.brandId
  },
}
filters.brandName = filters.brandNames ?? keyword

/** Other goods, those first that have most in common with the given ones: their kind, then their tags. */
export function mostAlike(found: Material[], source: Material) {
  const likeness = ({ categoryPath, tagIds }: Material) =>
    (categoryPath.at(-1) === source.categoryPath.at(-1) ? 100 : 0) +
    tagIds.filter((id) => source.tagIds.includes(id)).length
  return found.filter((goods) => goods !== source).sort((a, b) => likeness(b) - likeness(a))
}

/** Finds goods that are on sale, by the query that the pages send. */
export function goodsSearch(world: World) {
  const { materials } = world
  let shelf = { version: -1, newest: [] as Material[] }

  /** Sorting takes longer than searching. */
  function newest() {
    if (shelf.version !== materials.version) {
      const onSale = materials.where(({ status }) => status === 'passed').toReversed()
      const sorted = onSale.sort((a, b) => (a.releaseTime < b.releaseTime ? 1 : a.releaseTime > b.releaseTime ? -1 : 0))
      shelf = { version: materials.version, newest: sorted }
    }
    return shelf.newest
  }

  return (query: Record<string, string>) => {
    // Whoever belongs to no organisation finds none of its goods.
    if (query.isOrg === 'true' && !query.orgId) return []
    const tests = Object.entries(query).flatMap(([name, asked]) => (asked && filters[name]?.(asked, world)) || [])
    const found = newest().filter((goods) => tests.every((test) => test(goods)))
    if (query.sort === 'price') found.sort((a, b) => b.price - a.price)
    return query.order === 'asc' ? found.toReversed() : found
  }
}
