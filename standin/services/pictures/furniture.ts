/*
 * Draws the larger furniture of a home as SVG text, and defines the function type that the other
 * drawing modules share. A piece takes a palette and joins its parts from back to front, so a part
 * hides what comes before it in the list. Cloth, accent and wood come from the palette, while
 * fixed whites and blacks at low opacity add light and shade that suit whatever colour is given.
 * Nothing is kept between calls.
 */
import { box, disc, group, line, oval, path, type Palette } from './canvas'

/** Pieces that stand on y = 0 with their middle at x = 0, seen from the front. */
export type Piece = (colours: Palette) => string

/**
 * The width is that of the whole shadow, usually a little more than the piece.
 */
const shadow = (width: number) => oval(0, 2, width / 2, 9, '#000', { opacity: 0.12 })
/**
 * Places are the middles of the legs, which are 8 wide and reach from -26 to the floor; bodies
 * must come down to about there or a gap shows.
 */
const legs = (colour: string, ...places: number[]) =>
  places.map((x) => box(x - 4, -26, 8, 26, colour, { rx: 3 })).join('')

/**
 * The loose cushions turn about their own middles: the first starts at -146 -146 and is 62 by 58,
 * so its centre is -115 -117. Moving a cushion means changing its transform too. The arms follow
 * the seat to cover its ends.
 */
export const sofa: Piece = ({ cloth, accent, wood }) =>
  [
    shadow(440),
    legs(wood, -180, 180),
    box(-200, -170, 400, 120, cloth, { rx: 26 }),
    box(-170, -96, 168, 60, cloth, { rx: 14 }),
    box(2, -96, 168, 60, cloth, { rx: 14 }),
    box(-170, -98, 340, 62, '#fff', { rx: 14, opacity: 0.16 }),
    line('M0 -94V-40', '#000', 2, { opacity: 0.14 }),
    box(-218, -130, 52, 106, cloth, { rx: 22 }),
    box(166, -130, 52, 106, cloth, { rx: 22 }),
    box(-218, -40, 436, 18, '#000', { rx: 9, opacity: 0.1 }),
    box(-146, -146, 62, 58, accent, { rx: 10, transform: 'rotate(-8 -115 -117)' }),
    box(92, -144, 58, 54, '#fff', { rx: 10, opacity: 0.8, transform: 'rotate(7 121 -117)' }),
  ].join('')

/**
 * Its main colour is the accent and not the cloth, which is why goods.ts lists it among the
 * accented pieces.
 */
export const armchair: Piece = ({ accent, wood }) =>
  [
    shadow(170),
    legs(wood, -54, 54),
    path('M-66 -60Q-74 -176 0 -178Q74 -176 66 -60Z', accent),
    box(-78, -96, 28, 72, accent, { rx: 14 }),
    box(50, -96, 28, 72, accent, { rx: 14 }),
    box(-54, -78, 108, 50, '#fff', { rx: 16, opacity: 0.25 }),
  ].join('')

/**
 * Built from the headboard forwards: mattress, pillows, then the blanket over them. The blanket's
 * upper edge sags from -96 at the sides to -84 in the middle, and the light fold below it follows
 * the same kind of curve.
 */
export const bed: Piece = ({ cloth, accent, wood }) =>
  [
    shadow(520),
    box(-240, -250, 480, 190, wood, { rx: 18 }),
    box(-222, -234, 444, 130, '#fff', { rx: 12, opacity: 0.12 }),
    box(-232, -124, 464, 100, '#faf8f4', { rx: 18 }),
    box(-176, -166, 150, 62, '#fff', { rx: 20 }),
    box(26, -166, 150, 62, '#fff', { rx: 20 }),
    box(-52, -150, 104, 48, accent, { rx: 14 }),
    path('M-240 -96Q0 -72 240 -96V-24Q240 -12 228 -12H-228Q-240 -12 -240 -24Z', cloth),
    path('M-240 -60Q0 -38 240 -60V-40Q0 -18 -240 -40Z', '#fff', { opacity: 0.25 }),
  ].join('')

export const diningSet: Piece = ({ cloth, accent, wood }) => {
  // Draws a chair about x = 0 and moves it as a group, so its parts needn't know their place.
  const chair = (x: number) =>
    group(
      `translate(${x} 0)`,
      box(-30, -150, 60, 84, cloth, { rx: 16 }),
      box(-34, -80, 68, 20, cloth, { rx: 9 }),
      legs(wood, -26, 26),
      box(-30, -62, 6, 62, wood),
      box(24, -62, 6, 62, wood),
    )
  // Chairs come before the table, so the top, from -118 to -100, crosses their backs, which rise
  // to -150 and show above it.
  return [
    shadow(480),
    chair(-130),
    chair(0),
    chair(130),
    box(-220, -118, 440, 18, wood, { rx: 9 }),
    path('M-190 -102L-206 0H-194L-172 -102Z M190 -102L206 0H194L172 -102Z', wood),
    path('M-18 -118Q-26 -164 0 -166Q26 -164 18 -118Z', accent),
    line('M0 -164Q-6 -200 -22 -214M0 -164Q4 -204 20 -222M0 -164V-210', '#5f8f6a', 4),
  ].join('')
}

/**
 * Three doors of 96 with gaps of 6 fill the front from -150 to 150. The books differ in height but
 * end at -110, the cabinet's top, so y and height have to change together.
 */
export const cabinet: Piece = ({ wood, accent }) =>
  [
    shadow(330),
    legs('#4a3a2c', -130, 130),
    box(-160, -110, 320, 86, wood, { rx: 8 }),
    box(-150, -100, 96, 66, '#fff', { rx: 4, opacity: 0.14 }),
    box(-48, -100, 96, 66, '#fff', { rx: 4, opacity: 0.08 }),
    box(54, -100, 96, 66, '#fff', { rx: 4, opacity: 0.14 }),
    disc(-62, -67, 4, '#e8d8b8'),
    disc(40, -67, 4, '#e8d8b8'),
    disc(62, -67, 4, '#e8d8b8'),
    box(-120, -150, 16, 40, accent, { rx: 2 }),
    box(-102, -156, 14, 46, '#f3ece0', { rx: 2 }),
    box(-86, -146, 18, 36, '#8fa3a0', { rx: 2 }),
  ].join('')

/**
 * The compartments are dark overlays on one wooden block; what is left between them looks like
 * boards.
 */
export const shelf: Piece = ({ wood, accent, cloth }) =>
  [
    shadow(220),
    box(-100, -330, 200, 330, wood, { rx: 8 }),
    ...[0, 1, 2, 3].map((row) => {
      // Rows are 80 apart and 68 high, leaving boards of 12; the last ends at -10, inside the
      // case.
      const top = -318 + row * 80
      // A book's top drops by 0, 6 or 12 and its height shrinks by the same, so it stands at top +
      // 68. Odd rows move 74 to the right, where the fifth book ends at 76, still within the
      // compartment's 88.
      const books = [accent, '#f1e9dc', cloth, '#8f7560', '#e7e2d8']
      return (
        box(-88, top, 176, 68, '#000', { opacity: 0.16, rx: 4 }) +
        books
          .map((colour, index) =>
            box(
              -80 + index * 17 + (row % 2) * 74,
              top + 18 + ((index + row) % 3) * 6,
              14,
              50 - ((index + row) % 3) * 6,
              colour,
              { rx: 2 },
            ),
          )
          .join('')
      )
    }),
  ].join('')

/**
 * One upright leaf is turned about 0 -60. Odd leaves are shrunk towards 0 0 first, which lowers
 * their foot to about -52; the pot is painted afterwards and hides the difference.
 */
export const plant: Piece = ({ leaf, accent }) =>
  [
    shadow(90),
    ...[-70, -38, -12, 18, 46, 74].map((angle, index) =>
      path('M0 -60C-34 -120 -30 -190 0 -236C30 -190 34 -120 0 -60Z', leaf, {
        transform: `rotate(${angle} 0 -60) scale(${index % 2 ? 0.86 : 1})`,
        opacity: index % 2 ? 0.85 : 1,
      }),
    ),
    path('M-36 -70H36L28 0H-28Z', accent),
    box(-40, -76, 80, 14, accent, { rx: 6 }),
    box(-40, -76, 80, 14, '#fff', { rx: 6, opacity: 0.25 }),
  ].join('')

/**
 * The cone of light lies behind everything. The shade is painted twice, the second time thinly, to
 * warm its tone. The palette's wood colours just the stand and the foot.
 */
export const floorLamp: Piece = ({ wood }) =>
  [
    path('M-150 0L-44 -270H44L150 0Z', '#ffe9b8', { opacity: 0.16 }),
    oval(0, 0, 34, 7, wood),
    box(-3, -280, 6, 280, wood),
    path('M-46 -262L-28 -336H28L46 -262Z', '#fff3d6'),
    path('M-46 -262L-28 -336H28L46 -262Z', '#f0c674', { opacity: 0.35 }),
  ].join('')

/**
 * The legs start at -46, beneath the oval top, which is painted over their ends. The paler oval 5
 * higher gives the top its lit surface.
 */
export const coffeeTable: Piece = ({ wood, accent }) =>
  [
    shadow(220),
    line('M-74 -46L-90 0M74 -46L90 0M0 -46V0', wood, 7),
    oval(0, -50, 106, 17, wood),
    oval(0, -55, 106, 17, '#fff', { opacity: 0.22 }),
    box(-44, -74, 52, 9, accent, { rx: 2 }),
    box(-40, -82, 46, 9, '#f4eee2', { rx: 2 }),
    path('M34 -58Q30 -84 46 -84Q62 -84 58 -58Z', '#fff'),
  ].join('')

/**
 * The first three flowers sit on the stem tips, the other two beside the stems lower down. The
 * neck covers the stems' shared start at -150, so the body has to come after them.
 */
export const vase: Piece = ({ accent, leaf }) =>
  [
    shadow(130),
    line('M0 -150Q-30 -240 -70 -280M0 -150Q10 -250 50 -306M0 -150Q-4 -250 -8 -320', leaf, 6),
    ...[
      [-70, -284],
      [50, -310],
      [-8, -324],
      [-40, -244],
      [34, -262],
    ].map(([x = 0, y = 0]) => disc(x, y, 18, '#f0d7c8') + disc(x, y, 7, accent)),
    path('M-24 -160H24Q20 -130 52 -90Q70 -20 30 0H-30Q-70 -20 -52 -90Q-20 -130 -24 -160Z', accent),
    path('M-24 -160H0Q-6 -130 -34 -90Q-52 -20 -22 0H-30Q-70 -20 -52 -90Q-20 -130 -24 -160Z', '#fff', { opacity: 0.22 }),
  ].join('')
