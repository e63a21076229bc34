import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { drawingAt } from '../../pictures/gallery'
import type { Points } from '../../pictures/look'
import { sketch } from '../../pictures/sketch'
import { openSeededWorld } from '../../seeds'
import { recognised } from './recognised'

const folder = mkdtempSync(join(tmpdir(), 'services-'))
const { materials, store } = openSeededWorld(folder)
afterAll(() => {
  store.close()
  rmSync(folder, { recursive: true })
})

/** A part of a picture, from shares of its sides on, in another size and with coarser colours. */
function cut({ width, data }: Points, share: number, left: number, top: number, across: number): Points {
  const height = data.length / 4 / width
  const down = Math.round((across * height) / width)
  const points = new Uint8ClampedArray(across * down * 4)
  for (let y = 0; y < down; y++)
    for (let x = 0; x < across; x++) {
      const column = Math.floor((left + ((x + 0.5) / across) * share) * width)
      const from = (Math.floor((top + ((y + 0.5) / down) * share) * height) * width + column) * 4
      for (let channel = 0; channel < 4; channel++)
        points[(y * across + x) * 4 + channel] = Math.round(data[from + channel]! / 8) * 8
    }
  return { width: across, height: down, data: points }
}

const kinds = ['goods/sofa', 'goods/plant', 'goods/planks', 'rooms/']
const passed = materials.where(({ status }) => status === 'passed')
const showing = (kind: string) => passed.filter(({ pictures }) => pictures[0]?.includes(kind))
/** Enough of each kind to be mistaken for one another: drawing them all takes many seconds. */
const goods = kinds.flatMap((kind) => showing(kind).slice(0, 50))

test.each(kinds)('goods are found by their %s picture', (kind) => {
  const own = showing(kind)[40]!.pictures[0]!
  const picture = sketch(drawingAt(own)!, 400)
  for (const piece of [cut(picture, 1, 0, 0, 150), cut(picture, 0.7, 0.23, 0.08, 260)]) {
    const found = recognised(piece, goods).map(({ pictures }) => pictures[0])
    expect(found.slice(0, 5)).toContain(own)
  }
})

test('a sofa in a room is no picture of goods', () => {
  const room = sketch(drawingAt('/pictures/rooms/3.svg')!, 400)
  expect(recognised(cut(room, 0.4, 0.2, 0.5, 200), goods)).toEqual([])
})
