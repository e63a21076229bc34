import { shallowRef, triggerRef, watch } from 'vue'
import { learnRatio, ratioOf } from './pictureRatios'

interface WallOptions<Item> {
  items: () => Item[]
  /** Number of columns; none while the width isn't known. */
  columns: () => number
  /** From one tile to the next, aside and below. */
  step: number
  lineGap: number
  height: (item: Item, ratio: number) => number
  picture?: (item: Item) => string | undefined
  /** How far down places are wanted. */
  until: () => number
}

interface Tile<Item> {
  item: Item
  index: number
  left: number
  top: number
  height: number
}

const ahead = 30

/** Finds each tile its place below the shortest column, in their order, as soon as its height is known. */
export function useWall<Item>(options: WallOptions<Item>) {
  const { step, lineGap, height, picture } = options
  const tiles = shallowRef<Tile<Item>[]>([])
  let ends: number[] = []
  const waited = new Set<string>()

  function begin() {
    tiles.value = []
    ends = Array<number>(options.columns()).fill(0)
    build()
  }

  function build() {
    const items = options.items()
    const before = tiles.value.length
    for (let index = before; ends.length && index < items.length; index++) {
      const item = items[index]!
      const address = picture?.(item)
      const ratio = address ? ratioOf(address) : 0
      if (ratio === undefined) break
      const top = Math.min(...ends)
      const column = ends.indexOf(top)
      const tile = { item, index, top, left: column * step, height: height(item, ratio) }
      tiles.value.push(tile)
      ends[column] = top + tile.height + lineGap
    }
    if (tiles.value.length > before) triggerRef(tiles)
    learn()
  }

  // The pictures that come next are looked at when the user comes near.
  function learn() {
    if (!ends.length || Math.min(...ends) > options.until()) return
    const placed = tiles.value.length
    for (const item of options.items().slice(placed, placed + ahead)) {
      const address = picture?.(item)
      if (!address || waited.has(address)) continue
      waited.add(address)
      void learnRatio(address).then(build)
    }
  }

  watch(options.columns, begin, { immediate: true })
  watch(
    () => options.items().slice(),
    (items) => {
      // Pages that are added leave the tiles before them where they are.
      const isLonger = tiles.value.every(({ item }, index) => item === items[index])
      if (isLonger) build()
      else begin()
    },
  )
  watch(options.until, learn)

  return { tiles, bottom: () => Math.max(0, ...ends) }
}
