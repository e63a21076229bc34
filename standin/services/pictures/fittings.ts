/*
 * Turns a palette into the SVG parts of kitchen, bathroom and building fixtures and of two plants.
 * A piece is a pure function that joins its parts into one string, and parts later in the list
 * cover earlier ones, so their order matters. Coordinates have the floor at y = 0 and the middle
 * at x = 0, which makes heights negative. The caller chooses the palette and does the scaling and
 * placing.
 */
import { box, disc, group, line, oval, path } from './canvas'
import type { Piece } from './furniture'

/** What is built into a home, and what grows in it; drawn as the furniture is. */

const metal = '#b9b3a8'
const dark = '#3c3a38'
/**
 * Takes the full width and halves it for the radius; the centre lies 2 below the floor line so
 * that the shadow shows under the piece.
 */
const shadow = (width: number) => oval(0, 2, width / 2, 7, '#000', { opacity: 0.12 })
/**
 * The index starts at 0, and a count of 0 gives an empty string.
 */
const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, at) => draw(at)).join('')

/**
 * The tap's T mirrors the control point 0 -240 about 44 -240, giving 88 -240, so the spout bends
 * straight down to 88 -204.
 */
export const sink: Piece = ({ cloth }) =>
  [
    shadow(320),
    box(-160, -90, 320, 88, cloth, { rx: 12 }),
    box(-136, -74, 272, 50, '#000', { rx: 10, opacity: 0.14 }),
    line('M0 -90V-200Q0 -240 44 -240T88 -204', metal, 14),
    line('M-44 -90V-120', metal, 12),
  ].join('')

/**
 * The rim goes over the tub's upper edge and the water over the rim, which is why the water comes
 * third.
 */
export const bathtub: Piece = ({ cloth }) =>
  [
    shadow(390),
    path('M-190 -136H190Q186 -8 110 -4H-110Q-186 -8 -190 -136Z', cloth),
    box(-200, -150, 400, 20, '#fff', { rx: 10 }),
    oval(0, -140, 176, 9, '#bfdfe6'),
    path('M-180 -126Q-170 -30 -100 -14H-70Q-140 -40 -150 -126Z', '#fff', { opacity: 0.4 }),
    line('M150 -150V-216Q150 -236 126 -236', metal, 11),
  ].join('')

/**
 * Has no shadow because the cupboard ends 20 above the floor and hangs on the wall, with its
 * mirror from -330 to -210.
 */
export const washstand: Piece = ({ cloth, wood }) =>
  [
    box(-84, -330, 168, 120, '#dce8ec', { rx: 10, stroke: metal, 'stroke-width': 6 }),
    line('M-50 -240L0 -310', '#fff', 8, { opacity: 0.7 }),
    box(-130, -110, 260, 90, wood, { rx: 6 }),
    box(-124, -104, 120, 78, '#fff', { rx: 4, opacity: 0.15 }),
    box(4, -104, 120, 78, '#fff', { rx: 4, opacity: 0.1 }),
    box(-140, -128, 280, 20, cloth, { rx: 6 }),
    path('M-50 -130Q-46 -156 0 -156Q46 -156 50 -130Z', '#fff'),
    line('M0 -156V-182H20', metal, 8),
  ].join('')

/**
 * The seat spans -134 to -116 and so hides the joint between the cistern, which ends at -120, and
 * the bowl, which starts at -122.
 */
export const toilet: Piece = ({ cloth }) =>
  [
    shadow(180),
    box(-66, -216, 132, 96, cloth, { rx: 14 }),
    path('M-80 -122H80Q84 -60 44 -40L50 0H-50L-44 -40Q-84 -60 -80 -122Z', cloth),
    box(-86, -134, 172, 18, '#fff', { rx: 9 }),
    disc(0, -196, 8, metal),
    path('M-58 -110Q-50 -64 -30 -48H-20Q-40 -70 -40 -110Z', '#fff', { opacity: 0.4 }),
  ].join('')

/**
 * The cabin is painted twice, see-through glass first and then an outline without fill, so that
 * the frame keeps its full colour. The four jets run at x = 6, 18, 30 and 42, which centres them
 * under the head at 24.
 */
export const shower: Piece = ({ cloth }) =>
  [
    shadow(230),
    box(-110, -330, 220, 322, '#cfe3e8', { opacity: 0.7 }),
    box(-110, -330, 220, 322, 'none', { stroke: cloth, 'stroke-width': 10 }),
    line('M0 -330V-8', cloth, 8),
    line('M60 -60V-280H24', metal, 8),
    oval(24, -272, 28, 7, metal),
    times(4, (at) => line(`M${6 + at * 12} -258V-170`, '#fff', 3, { opacity: 0.8 })),
    line('M-14 -180V-130', dark, 6),
  ].join('')

/**
 * The legs reach up to -30 and are tucked behind the case, which ends at -28. Both hills close at
 * y = -40 and x = ±200, exactly the screen's edges; they would spill over the case if the screen
 * shrank alone.
 */
export const television: Piece = ({ accent, leaf, cloth }) =>
  [
    shadow(300),
    line('M-70 0L-50 -30M70 0L50 -30', dark, 8),
    box(-210, -270, 420, 242, cloth, { rx: 8 }),
    box(-200, -260, 400, 220, '#6f9fb5'),
    disc(110, -200, 26, '#ffe3a8'),
    path('M-200 -110Q-110 -210 -10 -120Q80 -190 200 -90V-40H-200Z', leaf),
    path('M-200 -80Q0 -140 200 -60V-40H-200Z', accent, { opacity: 0.7 }),
  ].join('')

/**
 * One path holds both door gaps, and the handles mirror each other, from -14 to -8 and from 8 to
 * 14.
 */
export const fridge: Piece = ({ cloth }) =>
  [
    shadow(200),
    box(-90, -330, 180, 326, cloth, { rx: 10 }),
    line('M0 -326V-8M-88 -130H88', '#000', 3, { opacity: 0.25 }),
    box(-14, -250, 6, 80, metal, { rx: 3 }),
    box(8, -250, 6, 80, metal, { rx: 3 }),
    box(-80, -320, 30, 300, '#fff', { rx: 8, opacity: 0.2 }),
  ].join('')

/**
 * Two discs of radius 66 and 52 leave a ring of 14 for the door; the water's outline stays within
 * the inner one.
 */
export const washer: Piece = ({ cloth }) =>
  [
    shadow(200),
    box(-95, -210, 190, 206, cloth, { rx: 12 }),
    box(-84, -200, 168, 26, '#fff', { rx: 6, opacity: 0.35 }),
    disc(66, -187, 8, dark),
    disc(0, -92, 66, dark),
    disc(0, -92, 52, '#9cc3d0'),
    path('M-50 -84Q-20 -110 10 -86T50 -92Q44 -42 0 -40Q-44 -42 -50 -84Z', '#dff0f4'),
  ].join('')

/**
 * Hangs with its lower edge at -140, so it has no shadow. In the air streams the t mirrors the
 * bend of the q before it, which swings a stream right and then left, down to y = -28.
 */
export const airConditioner: Piece = ({ cloth }) =>
  [
    box(-190, -250, 380, 110, cloth, { rx: 22 }),
    box(-190, -250, 380, 60, '#fff', { rx: 22, opacity: 0.35 }),
    box(-160, -164, 320, 10, '#000', { rx: 5, opacity: 0.35 }),
    disc(150, -190, 5, '#05c9a6'),
    times(4, (at) => line(`M${-120 + at * 80} -120q20 24 0 46t0 46`, '#a9d3e6', 7, { opacity: 0.7 })),
  ].join('')

/**
 * The orange pane is partly see-through over the dark door, so the rack has to be drawn after it
 * to stay bright.
 */
export const oven: Piece = ({ cloth }) =>
  [
    shadow(230),
    box(-110, -220, 220, 216, cloth, { rx: 8 }),
    box(-100, -212, 200, 34, dark, { rx: 5 }),
    disc(-76, -195, 9, metal),
    disc(76, -195, 9, metal),
    box(-92, -150, 184, 130, dark, { rx: 8 }),
    box(-80, -138, 160, 106, '#e08a3c', { rx: 5, opacity: 0.55 }),
    line('M-80 -84H80', metal, 4),
    line('M-80 -164H80', metal, 8),
  ].join('')

/**
 * Takes just the wood colour; the door leaf is inset by 14 on the left, top and right, and both it
 * and the frame end at -2.
 */
export const door: Piece = ({ wood }) =>
  [
    box(-96, -336, 192, 334, '#e9e4da'),
    box(-82, -322, 164, 320, wood, { rx: 2 }),
    box(-62, -300, 124, 120, '#fff', { rx: 3, opacity: 0.13 }),
    box(-62, -164, 124, 140, '#fff', { rx: 3, opacity: 0.13 }),
    disc(58, -160, 8, metal),
    line('M58 -160H34', metal, 6),
  ].join('')

/**
 * Panes start at -190, -63 and 64 and are 126 wide, so the last ends at 190 with the glass. The
 * handles at -74 and -52 lie on either side of the joint at -63.
 */
export const slidingDoor: Piece = ({ wood, leaf }) =>
  [
    box(-190, -330, 380, 326, '#dcebf2'),
    path('M-190 -80Q-40 -150 60 -96T190 -110V-4H-190Z', leaf, { opacity: 0.55 }),
    times(3, (at) => box(-190 + at * 127, -330, 126, 326, 'none', { stroke: wood, 'stroke-width': 12 })),
    line('M-74 -190V-140M-52 -190V-140', dark, 5),
  ].join('')

/**
 * The view is painted before the frame, whose stroke covers the cut edges of the hill; the sill
 * then hides the frame's lower edge.
 */
export const window: Piece = ({ leaf, accent, cloth }) =>
  [
    box(-180, -300, 360, 250, '#cfe6f0'),
    disc(110, -240, 24, '#fff6dc'),
    path('M-180 -110Q-90 -190 0 -130T180 -130V-50H-180Z', leaf, { opacity: 0.7 }),
    box(-180, -300, 360, 250, 'none', { stroke: cloth, 'stroke-width': 14 }),
    line('M0 -300V-50', cloth, 12),
    box(-196, -52, 392, 16, '#efe9dd', { rx: 4 }),
    box(110, -78, 30, 28, accent, { rx: 4 }),
  ].join('')

/**
 * The pot comes last to hide the trunk's foot at -60. Garden views reuse this drawing with other
 * palettes.
 */
export const tree: Piece = ({ leaf, cloth }) =>
  [
    shadow(140),
    line('M0 -60Q-10 -160 4 -240M0 -140L-40 -210M2 -170L44 -220', '#7a5a40', 9),
    ...[
      [0, -290, 66],
      [-56, -236, 48],
      [56, -244, 52],
      [4, -226, 54],
    ].map(([x = 0, y = 0, radius = 0], at) => disc(x, y, radius, leaf, { opacity: at % 2 ? 0.82 : 1 })),
    path('M-46 -72H46L36 0H-36Z', cloth),
    box(-50, -80, 100, 14, cloth, { rx: 6 }),
  ].join('')

/**
 * One upright stem is turned about its foot at 0 -110: at -50 degrees its tip lands near -107
 * -200, under the flower at -104 -216. Flower colours repeat after three, and the wrapping covers
 * the feet of the stems.
 */
export const bouquet: Piece = ({ leaf, accent, cloth }) =>
  [
    shadow(130),
    ...[-50, -24, 0, 24, 50].map((angle) => group(`rotate(${angle} 0 -110)`, line('M0 -110V-250', leaf, 5))),
    ...[
      [-104, -216],
      [-54, -252],
      [0, -268],
      [54, -252],
      [104, -216],
      [-26, -214],
      [30, -216],
    ].map(
      ([x = 0, y = 0], at) =>
        disc(x, y, 28, [accent, '#f3d3c4', cloth][at % 3] ?? accent) + disc(x, y, 10, '#fff', { opacity: 0.6 }),
    ),
    path('M-40 -122H40L28 0H-28Z', '#dfe9ea', { opacity: 0.9 }),
  ].join('')
