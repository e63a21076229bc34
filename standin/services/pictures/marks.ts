/*
 * Builds drawings out of layered shapes, for faces, brands, buildings, floor plans and cards.
 * Where a function takes a number, its variation comes from `dice`, from `paletteOf` or from a
 * remainder of that number. The shapes then go to `picture` in painting order, so that later ones
 * cover earlier ones. The platform's sign is drawn in one place and gets its colour and transform
 * from its callers: a change to it shows in the logo, the icon and the card alike.
 */
import { brandNames } from '../subjects/publishing/seedBrands'
import { box, dice, disc, group, line, oval, paletteOf, path, picture, shading, type Shade, words } from './canvas'

const skins = ['#f6d7c0', '#f1cbb0', '#e9bd9e']
const hairs = ['#2f2a28', '#4a342a', '#6b4a36', '#1f2430']
const grounds = ['#d9efe9', '#fbe6d4', '#e2e6f6', '#f6e1e4', '#e6efd7', '#dcecf5']

/** A face, 200 by 200. */
export function avatar(number: number) {
  const { of, between } = dice(number)
  const skin = of(skins)
  const hair = of(hairs)
  const long = between(0, 1) === 1
  // Long hair is painted twice: once here, before shoulders and neck so that it falls behind them,
  // and again over the forehead after the face. Short hair needs only the second layer, hence the
  // empty string.
  return picture(
    200,
    200,
    box(0, 0, 200, 200, of(grounds)),
    long ? path('M48 96Q44 34 100 32Q156 34 152 96L158 164H42Z', hair) : '',
    path('M32 200Q36 148 100 146Q164 148 168 200Z', paletteOf(number).accent),
    box(84, 124, 32, 36, skin, { rx: 14 }),
    oval(100, 96, 38, 44, skin),
    long
      ? path('M60 92Q64 48 104 50Q142 54 140 92Q120 84 108 62Q92 88 60 92Z', hair)
      : path('M58 88Q52 42 100 40Q148 42 142 88Q134 66 118 62Q82 70 70 64Q62 74 58 88Z', hair),
    disc(86, 98, 4, '#3b302b'),
    disc(114, 98, 4, '#3b302b'),
    line('M88 116Q100 126 112 116', '#b5654a', 3),
    disc(78, 110, 6, '#f0a08a', { opacity: 0.4 }),
    disc(122, 110, 6, '#f0a08a', { opacity: 0.4 }),
  )
}

/** Name mark of a brand, 300 by 300. */
export function brand(number: number) {
  const { accent, wall } = paletteOf(number)
  // Picked by remainder, so number 1 gets the turned square and number 4 the disc. The square
  // turns about 150 116, its own middle (96 + 54, 62 + 54); if the box moves, that point must move
  // with it.
  const shapes = [
    disc(150, 118, 58, accent),
    box(96, 62, 108, 108, accent, { rx: 20, transform: 'rotate(45 150 116)' }),
    path('M150 54L212 170H88Z', accent),
    path('M90 170V112Q90 56 150 56Q210 56 210 112V170Z', accent),
  ]
  // Brand numbers count from 1 while the list of names starts at 0. A number beyond the list gives
  // a mark with empty text instead of failing.
  return picture(
    300,
    300,
    box(0, 0, 300, 300, '#fff'),
    box(0, 0, 300, 300, wall, { opacity: 0.35 }),
    shapes[number % shapes.length] ?? '',
    line('M118 140Q150 104 182 140', '#fff', 8),
    words(150, 244, 40, brandNames[number - 1] ?? '', '#3a3531'),
  )
}

/** Buildings of an estate, 800 by 500. */
export function estate(number: number) {
  const { between } = dice(number)
  const { accent, leaf } = paletteOf(number)
  const towers = [90, 230, 390, 540, 670].map((x, index) => {
    const height = between(190, 330)
    // One row less than would fit keeps the foot of the tower free. A height of 190 gives 6 - 1 =
    // 5 rows, the last ending at 18 + 4 * 30 + 16 = 154. A pane is yellow where the sum divides by
    // 5, as on row 3 of the first tower at left 12 (3 + 12 + 0 = 15).
    const windows = Array.from({ length: Math.floor(height / 30) - 1 }, (_, floor) =>
      [12, 38, 64]
        .map((left) =>
          box(left, 18 + floor * 30, 16, 16, (floor + left + index) % 5 ? '#fff' : '#ffd98a', { opacity: 0.75 }),
        )
        .join(''),
    )
    // Whatever its height, a tower ends at 430. The ground is painted later from 428 on, so no gap
    // shows beneath.
    return group(
      `translate(${x} ${430 - height})`,
      box(0, 0, 92, height, index % 2 ? '#8fa6b5' : '#b9a58f'),
      box(0, 0, 92, 8, accent),
      ...windows,
    )
  })
  return picture(
    800,
    500,
    `<defs>${shading('sky', '#a9d3e6', '#f7efe2')}</defs>`,
    box(0, 0, 800, 500, 'url(#sky)'),
    disc(650, 90, 36, '#fff4d2'),
    path('M0 330Q200 240 400 310Q600 230 800 320V500H0Z', '#a8c3b4'),
    ...towers,
    box(0, 428, 800, 72, '#d8d3c4'),
    ...[40, 200, 350, 505, 640, 770].map((x) => disc(x, 410, 26, leaf) + box(x - 3, 420, 6, 26, '#7a5a40')),
  )
}

/** Floor plan of a house type, 800 by 600. */
export function plan(number: number) {
  // Moves the wall between the two upper rooms. Both widths follow it and still add up to 640: at
  // 60 they are 360 and 280. Their labels move by half of it, as the middles of the rooms do.
  const shift = dice(number).between(-60, 60)
  const label = (x: number, y: number, text: string) => words(x, y, 24, text, '#6b6258')
  const wall = (d: string) => line(d, '#4b4640', 12)
  // Walls come after the coloured floors and hide their seams. The inner walls stop short on
  // purpose, which leaves openings: the upper one ends at 200 though the room goes down to 250.
  return picture(
    800,
    600,
    box(0, 0, 800, 600, '#fbfaf6'),
    box(80, 70, 640, 460, '#f3ead9'),
    box(80, 70, 300 + shift, 220, '#e4eee6'),
    box(380 + shift, 70, 340 - shift, 180, '#e8e4f0'),
    box(520, 330, 200, 200, '#dfeaf2'),
    wall('M80 70H720V530H80Z'),
    wall(`M${380 + shift} 70V200M80 290H${300 + shift}M${380 + shift} 250H720M520 530V400M520 330H720`),
    label(220 + shift / 2, 190, '主卧'),
    label(560 + shift / 2, 170, '次卧'),
    label(280, 420, '客餐厅'),
    label(620, 440, '厨房'),
    line('M300 530A60 60 0 0 1 360 470', '#9a8f80', 3),
  )
}

/** The platform's sign: houses over misty water. */
const sign = (colour: Shade, transform: string) =>
  group(
    transform,
    path('M92 61a10 10 0 0 1 14 0l43 40a10 10 0 0 1 3 7v32H46v-32a10 10 0 0 1 3-7z', colour),
    path('M150 69a8 8 0 0 1 11 0l47 44a8 8 0 0 1 2 6v21h-50v-24a20 20 0 0 0-6-14l-25-22z', colour, { opacity: 0.6 }),
    box(46, 156, 164, 13, colour, { rx: 6, opacity: 0.75 }),
    box(66, 179, 118, 12, colour, { rx: 6, opacity: 0.5 }),
    box(92, 201, 58, 11, colour, { rx: 5, opacity: 0.3 }),
  )

export const logo = () =>
  picture(
    368,
    160,
    sign('#05c9a6', 'translate(-14 -12) scale(.68)'),
    words(246, 84, 46, '岚序筑映', '#2b3a38'),
    words(246, 118, 18, '装修前 先模拟', '#7c8a88'),
  )

/**
 * At this scale the sign reaches from 46 * 0.78 = 36 to 210 * 0.78 = 164, which leaves 36 free on
 * either side.
 */
export const icon = () =>
  picture(200, 200, box(0, 0, 200, 200, '#05c9a6', { rx: 44 }), sign('#fff', 'translate(0 -6) scale(.78)'))

/** Stands in where a record has no picture. */
export const empty = () =>
  picture(
    600,
    450,
    box(0, 0, 600, 450, '#f5f7fa'),
    path('M180 300V190L300 110L420 190V300Z', '#dfe8e6'),
    path('M248 300V236Q300 188 352 236V300Z', '#f5f7fa'),
    words(300, 366, 26, '暂无图片', '#a9b6b3'),
  )

/** Business card, 848 by 500. */
export function card(number: number) {
  const { accent, wall } = paletteOf(number)
  // `T` mirrors the previous control point, 280 250, about 520 360 to get 760 470. Moving either
  // point therefore bends the right half of the wave too. The white number at the bottom is
  // readable only because the wave lies under it.
  return picture(
    848,
    500,
    box(0, 0, 848, 500, wall),
    path('M0 500V330Q280 250 520 360T848 300V500Z', accent, { opacity: 0.85 }),
    sign('#fff', 'translate(620 30) scale(.8)'),
    words(64, 130, 46, '岚序筑映', '#3a332b', 'start'),
    words(66, 184, 24, '装修前 先模拟 · 设计与生活', '#7a6f62', 'start'),
    words(64, 440, 24, `名片编号 ${number}`, '#fff', 'start'),
  )
}
