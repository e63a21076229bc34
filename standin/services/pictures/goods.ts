/*
 * Makes the 800 by 800 picture of an article from a name such as sofa-aabbcc-12. The name is split
 * into drawing, colour and number, and the drawing is looked for among the surfaces, then the
 * views, then the pieces. A piece is coloured, scaled and set into a room by tile, whereas a view
 * is painted between a sky and water. Variation comes from dice and palettes fed by the number, so
 * equal names are meant to look equal.
 */
import { box, dice, disc, group, line, paletteOf, path, picture, shading } from './canvas'
import * as fittings from './fittings'
import * as furniture from './furniture'
import * as household from './household'
import { surface, surfaces } from './surfaces'
import { isWooden } from './tones'

/** How much a piece grows to fill its picture. */
const sizes = new Map(
  `sofa 1.35, armchair 2.6, lounger 1.7, chair 2.4, stool 3.6, officeChair 2.2, coffeeTable 2.5, sideTable 3.4,
diningSet 1.25, desk 1.7, dresser 1.9, bed 1.15, singleBed 1.15, bunk 1.9, sideCabinet 3.6, mattress 1.55,
cabinet 1.8, wardrobe 1.6, shelf 1.65, sideboard 2.1, shoeCabinet 2.4, drawers 2.4, rack 2.1, pendant 1.6,
ceilingLamp 1.7, floorLamp 1.7, tableLamp 2.8, wallLamp 2, spot 1.6, curtain 1.45, rug 1.5, cushion 2.2,
bedding 1.9, throw 1.9, vase 1.75, painting 1.6, mirror 1.65, sculpture 2, candle 2.6,
clock 1.7, teaSet 1.9, tree 1.5, plant 2.2, bouquet 1.8, kitchen 1.4, sink 1.8, bathtub 1.45, washstand 1.6,
toilet 2.4, shower 1.6, television 1.4, fridge 1.6, washer 2.4, airConditioner 1.4, oven 2.3, door 1.6,
slidingDoor 1.45, window 1.5`
    .split(/,\s+/)
    .map((size): [string, number] => [size.split(' ')[0] ?? '', Number(size.split(' ')[1])]),
)
/** Pieces whose main colour is otherwise that of small things, or of what is made of wood. */
const accented = new Set(['armchair', 'vase'])
/**
 * Here the frame or stand is what the article's colour shows on, so wood gets that colour along
 * with cloth.
 */
const framed = new Set(['bed', 'singleBed', 'bunk', 'mirror', 'floorLamp', 'washstand'])

/**
 * Looked up by the export names of the three modules; on equal names the later spread wins. The
 * last two borrow a drawing, and throw is a reserved word that couldn't be exported as a const.
 */
const pieces: Record<string, furniture.Piece | undefined> = {
  ...furniture,
  ...household,
  ...fittings,
  singleBed: furniture.bed,
  throw: household.bedding,
}

const views: Record<string, (number: number) => string> = {
  // Sixteen towers stand 52 apart with their feet at y = 620.
  skyline: (number) => {
    const { between } = dice(number)
    return Array.from({ length: 16 }, (_, at) => {
      const height = between(120, 430)
      // Ten rows of windows are drawn whatever the height. In a tower of 120 the last starts at
      // 640 - 120 + 324 = 844, far below its foot, so goods has to paint the water after the view.
      const lights = Array.from({ length: 10 }, (_, row) =>
        box(at * 52 + 12, 640 - height + row * 36, 10, 12, '#ffe3a0', { opacity: between(1, 9) / 10 }),
      )
      return (
        box(at * 52, 620 - height, 46, height, ['#3d5266', '#566f86', '#7890a3'][at % 3] ?? '#3d5266') + lights.join('')
      )
    }).join('')
  },
  landscape: (number) => {
    const { between } = dice(number)
    // Functions and not values, so that each peak and valley asks the dice again; the smaller
    // range lies higher, as y grows downwards.
    const top = () => between(180, 300)
    const low = () => between(360, 430)
    return (
      path(`M0 420L170 ${top()}L300 ${low()}L470 ${top()}L640 ${low()}L800 ${top()}V640H0Z`, '#7d9fa8') +
      path(`M0 480Q200 ${low()} 420 470T800 ${low()}V640H0Z`, '#5f8f6a')
    )
  },
  garden: (number) => {
    const { between } = dice(number)
    // Where the path's left edge meets the bottom; the rest of its outline is relative and moves
    // along.
    const way = between(240, 420)
    return (
      path(`M0 430Q400 ${between(330, 390)} 800 430V640H0Z`, '#8db38a') +
      path(`M${way} 640q60 -140 120 -210h50q0 90 90 210Z`, '#e8dfcd') +
      [90, 210, 610, 730]
        .map((x) => `translate(${x + between(-40, 40)} 560) scale(${between(70, 110) / 100})`)
        .map((place, at) => group(place, fittings.tree(paletteOf(at + between(0, 7)))))
        .join('')
    )
  },
}

/** No two are photographed in the same light. */
const tile = (number: number, ...parts: string[]) => {
  // One more than the number, so the light isn't tied to the throws goods makes for the piece
  // itself.
  const { between } = dice(number + 1)
  const { wall } = paletteOf(number)
  const { side } = paletteOf(between(0, 7))
  // Goods stand at y = 668, so the floor's edge has to stay above that for them to rest on it.
  const floor = between(615, 655)
  return picture(
    800,
    800,
    `<defs>${shading('ground', '#fdfcf9', wall)}</defs>`,
    box(0, 0, 800, 800, 'url(#ground)'),
    disc(between(280, 520), between(330, 410), between(210, 300), '#fff', { opacity: 0.55 }),
    box(0, floor, 800, 800 - floor, side, { opacity: 0.5 }),
    ...parts,
  )
}

/** What the name tells: a drawing, its colour and a number by which two alike can be told apart. */
export function goods(name: string) {
  const [drawing = '', colour = '', digits] = name.split('-')
  // Missing or unreadable digits count as 0.
  const number = Number(digits) || 0
  const hex = `#${colour}`
  if (surfaces[drawing]) return picture(800, 800, surface(drawing, hex, number))
  const view = views[drawing]
  if (view) {
    const sky = ['#bfe0ee', '#f6d3b0', '#8fb6cf'][number % 3] ?? '#bfe0ee'
    return picture(
      800,
      800,
      `<defs>${shading('sky', sky, '#f7f2e8')}</defs>`,
      box(0, 0, 800, 800, 'url(#sky)'),
      disc(590, 170, 44, '#fff6dc'),
      view(number),
      box(0, 620, 800, 180, '#9cc3d0'),
      line('M80 690H330M420 730H700', '#fff', 6, { opacity: 0.5 }),
    )
  }
  const { between } = dice(number)
  const palette = paletteOf(between(0, 7))
  // Six characters after the dash replace the palette's main colours; with any other length the
  // piece keeps the palette it was dealt.
  const colours =
    colour.length === 6
      ? {
          ...palette,
          cloth: hex,
          accent: accented.has(drawing) ? hex : palette.accent,
          wood: framed.has(drawing) || isWooden(drawing) ? hex : palette.wood,
        }
      : palette
  const scale = sizes.get(drawing) ?? 1.5
  // Minus one mirrors the piece from left to right.
  const side = between(0, 1) ? -1 : 1
  // Width varies by a few per cent while height stays: a sofa of 1.35 at 94 becomes 1.269 wide.
  // The translation puts the piece's foot at 400 668. An unknown drawing leaves the room empty.
  return tile(
    number,
    group(
      `translate(400 668) scale(${((scale * side * between(94, 104)) / 100).toFixed(3)} ${scale})`,
      pieces[drawing]?.(colours) ?? '',
    ),
  )
}
