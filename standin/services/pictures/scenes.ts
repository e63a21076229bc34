/*
 * Composes furnished rooms and banners from pieces of furniture, each a function that is given a
 * palette. `room` picks the palette, the side of the window and one of the arrangements, then
 * paints from the wall forward. `snapshot` and `video` draw nothing themselves: they take the text
 * that `room` returns and replace its size and view box, so they depend on how that text is
 * written. `banner` uses a few pieces directly, without a room.
 */
import { box, dice, disc, group, line, oval, paletteOf, path, picture, shading, words, type Palette } from './canvas'
import { armchair, bed, cabinet, coffeeTable, diningSet, floorLamp, plant, shelf, sofa, type Piece } from './furniture'

/**
 * `x` and `y` are in the units of the room and say where the piece's own origin goes. The scale
 * applies around that origin, so resizing a piece doesn't move it.
 */
type Place = [piece: Piece, x: number, y: number, scale: number]

/** Where the furniture of a room stands, from back to front. */
const rooms: Place[][] = [
  [
    [shelf, 1050, 590, 1.1],
    [floorLamp, 190, 600, 1.15],
    [sofa, 560, 640, 1.35],
    [armchair, 930, 690, 1.1],
    [coffeeTable, 590, 740, 1.2],
    [plant, 90, 690, 1.1],
  ],
  [
    [cabinet, 1030, 590, 0.95],
    [bed, 560, 680, 1.35],
    [floorLamp, 150, 610, 1],
    [plant, 1120, 720, 1.15],
  ],
  [
    [shelf, 150, 590, 1.05],
    [diningSet, 620, 700, 1.45],
    [plant, 1080, 640, 1.25],
  ],
  [
    [cabinet, 600, 590, 1.3],
    [armchair, 260, 680, 1.35],
    [floorLamp, 110, 620, 1.1],
    [armchair, 930, 680, 1.35],
    [coffeeTable, 600, 740, 1.25],
    [plant, 1110, 650, 1.1],
  ],
]

function painting(x: number, y: number, { accent, cloth, leaf }: Palette) {
  return group(
    `translate(${x} ${y})`,
    box(6, 8, 150, 190, '#000', { opacity: 0.1 }),
    box(0, 0, 150, 190, '#fbf8f1', { stroke: '#6b5442', 'stroke-width': 6 }),
    disc(94, 70, 26, accent, { opacity: 0.9 }),
    path('M14 176Q46 96 78 138Q104 100 136 176Z', leaf, { opacity: 0.8 }),
    path('M14 176Q60 128 136 176Z', cloth, { opacity: 0.9 }),
  )
}

/**
 * Its sky is the gradient `sky`, which the surrounding picture must define, as `room` does.
 */
function landscapeWindow(x: number, y: number, { cloth }: Palette) {
  // Each curtain is 66 wide at the top and hangs to 366, below the window's 300. At -48 and 310
  // they cover -48 to 18 and 310 to 376, within the rod from -50 to 380.
  const curtain = (left: number) =>
    path(
      `M${left} -26H${left + 66}Q${left + 52} 150 ${left + 62} 366H${left + 4}Q${left + 14} 150 ${left} -26Z`,
      cloth,
      { opacity: 0.75 },
    )
  return group(
    `translate(${x} ${y})`,
    box(0, 0, 330, 300, 'url(#sky)', { stroke: '#fff', 'stroke-width': 12 }),
    disc(250, 70, 24, '#fff6dc'),
    path('M6 240Q80 160 150 214Q220 150 324 226V294H6Z', '#9dbfa5'),
    path('M6 268Q110 214 324 262V294H6Z', '#7fa98a'),
    line('M165 0V300M0 150H330', '#fff', 8),
    line('M-50 -30H380', '#8a7460', 8),
    curtain(-48),
    curtain(310),
  )
}

/** A furnished room, 1200 by 800. */
export function room(number: number) {
  const { of, between } = dice(number)
  const colours = paletteOf(between(0, 7))
  const windowLeft = between(0, 1) === 1
  // Painted in the order of the list, so a piece further down stands in front of those before it.
  const furniture = of(rooms).map(([piece, x, y, scale]) =>
    group(`translate(${x} ${y}) scale(${scale})`, piece(colours)),
  )
  // Wall and floor leave a gap from 580 to 584, which the skirting from 566 to 584 bridges. Window
  // and painting swap sides together so that they don't overlap. `snapshot` and `video` search the
  // result for the size 1200 by 800: with another size here their replacements would find nothing
  // and silently do nothing.
  return picture(
    1200,
    800,
    `<defs>${shading('sky', '#bfe0ee', '#f2f7ef')}${shading('wall', colours.wall, colours.side)}${shading('floor', colours.floor, colours.wood)}</defs>`,
    box(0, 0, 1200, 580, 'url(#wall)'),
    box(0, 0, 1200, 26, '#fff', { opacity: 0.7 }),
    box(0, 566, 1200, 18, '#fff', { opacity: 0.8 }),
    box(0, 584, 1200, 216, 'url(#floor)'),
    line(
      'M0 640H1200M0 706H1200M180 584L90 800M420 584L370 800M660 584L650 800M900 584L930 800M1110 584L1190 800',
      '#000',
      2,
      { opacity: 0.1 },
    ),
    landscapeWindow(windowLeft ? 130 : 740, 96, colours),
    painting(windowLeft ? 690 : 380, 130, colours),
    oval(600, 742, 430, 44, colours.cloth, { opacity: 0.35 }),
    oval(600, 742, 390, 36, '#fff', { opacity: 0.25 }),
    ...furniture,
  )
}

/** A corner of a room as somebody photographs it. Several views of one home are upright, and numbered behind it. */
export function snapshot(name: string) {
  // '12-2' is view 2 of home 12. '12' leaves the view undefined, which isn't the same as view 0:
  // only then is the shape drawn by lot.
  const [home = 0, view] = name.split('-').map(Number)
  // Seven numbers per home keep views 0 to 6 apart from those of the next home: '3-2' gives 24,
  // '4-0' gives 29.
  const { between, of } = dice(home * 7 + (view ?? 0) + 1)
  const ratio = view === undefined ? of([0.75, 0.75, 0.8, 1, 1.33]) : 260 / 360
  // The longer side is 760: a ratio of 0.75 gives 570 by 760, and 1.33 gives 760 by 571.
  const [width, height] = ratio < 1 ? [Math.round(760 * ratio), 760] : [760, Math.round(760 / ratio)]
  // The limit keeps the right edge within the room's 1200. The shift is added after it and goes
  // only to the left, so it can't break that.
  const left = Math.min(1200 - width, [330, 20, 640, 480][view ?? 0] ?? 0) + between(-20, 0)
  // View box and size are equal, so this cuts a piece out without scaling. Starting at 800 -
  // height keeps the bottom of the floor in view.
  return room(home)
    .replace('width="1200" height="800"', `width="${width}" height="${height}"`)
    .replace(/viewBox="[^"]*"/, `viewBox="${left} ${800 - height} ${width} ${height}"`)
}

/** Stands in for the first frame of a video. */
export const video = () =>
  room(8).replace('width="1200" height="800"', 'width="800" height="450"').replace('0 0 1200 800', '0 125 1200 675')

/** Wide picture with a line of text, 1040 by 430. */
export function banner(number: number) {
  const lines = ['装修前 先模拟', '把喜欢的家 先住一遍', '春季样板间 焕新上线', '一站式软装 随心搭配']
  const colours = paletteOf(number + 1)
  // The text repeats every four numbers and the furniture every two, so a text keeps its
  // furniture: the second and fourth come with the sofa, the others with the bed.
  return picture(
    1040,
    430,
    `<defs>${shading('ground', colours.wall, colours.side, true)}</defs>`,
    box(0, 0, 1040, 430, 'url(#ground)'),
    disc(800, 210, 230, '#fff', { opacity: 0.4 }),
    group('translate(770 380) scale(1.05)', (number % 2 ? sofa : bed)(colours)),
    group('translate(985 380) scale(0.9)', plant(colours)),
    words(70, 190, 50, lines[number % lines.length] ?? '', '#3a332b', 'start'),
    words(72, 246, 24, '岚序筑映 · 看见未来的家', '#7a6f62', 'start'),
    box(70, 286, 150, 46, '#05c9a6', { rx: 23 }),
    words(145, 317, 20, '立即查看', '#fff'),
  )
}
