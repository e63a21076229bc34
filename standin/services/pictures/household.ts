/*
 * Draws seats, tables, storage, lamps, textiles and decoration as SVG text, following the
 * conventions of the furniture drawings. Pieces are functions from a palette to a string, with
 * their parts listed from back to front. Storage pieces come from one factory that divides a box
 * into equal fronts, and the kitchen combines two of these. Repeated parts are placed by index, so
 * spacing and count together decide whether they still fit their piece.
 */
import { box, disc, group, line, oval, path, type Palette } from './canvas'
import type { Piece } from './furniture'

/** More pieces that stand on y = 0 with their middle at x = 0; what hangs has its foot there, too. */

const shadow = (width: number) => oval(0, 2, width / 2, 7, '#000', { opacity: 0.12 })
const metal = '#b9b3a8'
const dark = '#3c3a38'
/**
 * A pale patch that lightens whatever colour lies beneath, so it has to follow the part it shines
 * on.
 */
const shine = (x: number, y: number, width: number, height: number, opacity = 0.18) =>
  box(x, y, width, height, '#fff', { rx: 6, opacity })
/**
 * Calls draw with 0 up to count - 1 and joins the results without a separator.
 */
const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, at) => draw(at)).join('')

/**
 * Legs and back posts share one path behind the cushions, which hide where the two meet.
 */
export const chair: Piece = ({ cloth, wood }) =>
  [
    shadow(120),
    line('M-40 0L-34 -84M40 0L34 -84M-30 -84L-38 -200M30 -84L38 -200', wood, 8),
    box(-46, -206, 92, 76, cloth, { rx: 18 }),
    box(-52, -100, 104, 24, cloth, { rx: 12 }),
    shine(-40, -200, 80, 22),
  ].join('')

/**
 * The middle leg stops at the floor like the outer ones, and the seat from -96 to -64 covers the
 * upper ends at -70.
 */
export const stool: Piece = ({ cloth, wood }) =>
  [
    shadow(110),
    line('M-34 0L-26 -70M34 0L26 -70M0 0V-70', wood, 8),
    box(-52, -96, 104, 32, cloth, { rx: 15 }),
    shine(-42, -92, 84, 10),
  ].join('')

/**
 * The seat is one closed outline; the highlight starts at nearly the same head end and narrows
 * along the upper edge, so both paths should change together.
 */
export const lounger: Piece = ({ cloth, wood }) =>
  [
    shadow(330),
    line('M-130 0L-112 -40M120 0L104 -46', wood, 9),
    path(
      'M-170 -150Q-160 -170 -140 -158L-60 -70Q60 -44 160 -66Q178 -66 176 -48Q170 -26 60 -26Q-70 -26 -110 -56Z',
      cloth,
    ),
    path('M-158 -150Q-60 -50 168 -58Q60 -40 -50 -56Q-110 -76 -158 -150Z', '#fff', { opacity: 0.25 }),
  ].join('')

/**
 * The casters sit at -54, 0 and 54, under the ends of the base. The seams come last, 24 apart from
 * -206 to -134, inside the back.
 */
export const officeChair: Piece = ({ cloth }) =>
  [
    shadow(140),
    line('M0 -14V-70M0 -16L-54 -4M0 -16L54 -4', dark, 8),
    times(3, (at) => disc(-54 + at * 54, -4, 6, dark)),
    box(-50, -92, 100, 24, cloth, { rx: 12 }),
    box(-44, -230, 88, 130, cloth, { rx: 24 }),
    line('M-60 -92V-140H-44M60 -92V-140H44', dark, 7),
    times(4, (at) => line(`M-32 ${-206 + at * 24}H32`, '#000', 2, { opacity: 0.14 })),
  ].join('')

/**
 * The pale oval lies 4 above the wooden one and leaves its front edge visible as the thickness of
 * the top.
 */
export const sideTable: Piece = ({ wood, accent }) =>
  [
    shadow(130),
    line('M0 -100V-6', wood, 12),
    oval(0, -6, 40, 8, wood),
    oval(0, -104, 66, 14, wood),
    oval(0, -108, 66, 13, '#fff', { opacity: 0.2 }),
    path('M-8 -108Q-14 -134 0 -136Q14 -134 8 -108Z', accent),
  ].join('')

/**
 * The screen's stand, from -124 to -118, bridges the gap between the screen and the desk top;
 * moving either one means adjusting it.
 */
export const desk: Piece = ({ wood, accent }) =>
  [
    shadow(340),
    line('M-148 0V-104M148 0V-104', wood, 11),
    box(-164, -118, 328, 16, wood, { rx: 5 }),
    box(44, -102, 106, 54, wood, { rx: 5 }),
    box(50, -96, 94, 42, '#fff', { rx: 4, opacity: 0.16 }),
    disc(97, -75, 4, metal),
    box(-92, -186, 104, 62, dark, { rx: 6 }),
    box(-86, -180, 92, 50, '#9fb8c4', { rx: 3 }),
    line('M-40 -124V-118', dark, 12),
    box(-142, -142, 22, 24, accent, { rx: 4 }),
  ].join('')

/**
 * The mirror is two ovals whose radii differ by 7, which leaves the wood as a frame. The table top
 * covers its lower edge.
 */
export const dresser: Piece = ({ wood }) =>
  [
    shadow(230),
    oval(0, -206, 56, 66, wood),
    oval(0, -206, 49, 59, '#dfeaee'),
    path('M-30 -240L10 -170M-6 -252L34 -182', 'none', { stroke: '#fff', 'stroke-width': 6, opacity: 0.6 }),
    line('M-94 0V-104M94 0V-104', wood, 9),
    box(-108, -140, 216, 40, wood, { rx: 6 }),
    times(
      2,
      (at) =>
        box(-100 + at * 102, -133, 98, 26, '#fff', { rx: 4, opacity: 0.16 }) + disc(-51 + at * 102, -120, 4, metal),
    ),
  ].join('')

/** Cabinets differ by how many doors and drawers they have. */
const chest = (width: number, height: number, columns: number, rows: number, legs = 16): Piece => {
  // Size of one front after a margin of 4 on both sides: 110 by 90 with one column and two rows
  // gives 102 by 41.
  const [wide, high] = [(width - 8) / columns, (height - 8) / rows]
  return ({ wood }) =>
    [
      shadow(width + 10),
      legs ? line(`M${-width / 2 + 18} 0V${-legs}M${width / 2 - 18} 0V${-legs}`, dark, 8) : '',
      box(-width / 2, -height - legs, width, height, wood, { rx: 7 }),
      times(columns * rows, (at) => {
        // The index runs along a row first: the remainder is the column, the quotient the row.
        const [x, y] = [-width / 2 + 4 + (at % columns) * wide, -height - legs + 4 + Math.floor(at / columns) * high]
        // A front taller than wide counts as a door, with an upright handle near its right edge;
        // otherwise it is a drawer with a flat handle near the top. A wardrobe's fronts are 78 by
        // 322, so they are doors.
        const handle =
          high > wide
            ? box(x + wide - 14, y + high / 2 - 14, 4, 28, metal, { rx: 2 })
            : box(x + wide / 2 - 14, y + 10, 28, 4, metal, { rx: 2 })
        // Fronts shrink by 3 on each side, which leaves gaps of 6 between neighbours; alternating
        // opacity sets them apart.
        return box(x + 3, y + 3, wide - 6, high - 6, '#fff', { rx: 4, opacity: at % 2 ? 0.1 : 0.17 }) + handle
      }),
    ].join('')
}

/**
 * Fronts of 102 by 41 come out as drawers.
 */
export const sideCabinet = chest(110, 90, 1, 2)
/**
 * Without legs the leg path is left out and the body stands on the floor.
 */
export const wardrobe = chest(320, 330, 4, 1, 0)
export const sideboard = chest(270, 120, 4, 1)
/**
 * Fronts are 96 by 91, just wider than tall, so they get drawer handles; a small change of size
 * would turn them into doors.
 */
export const shoeCabinet = chest(200, 190, 2, 2, 8)
export const drawers = chest(170, 190, 1, 5)

/**
 * Both rows of cupboards take the same palette. The lower one ends at -104 and the worktop covers
 * that edge; the upper one is drawn from its own floor and lifted by 214.
 */
export const kitchen: Piece = (colours) =>
  [
    chest(400, 96, 5, 1, 8)(colours),
    box(-204, -116, 408, 14, '#efece6', { rx: 3 }),
    group('translate(-60 -214)', chest(270, 80, 3, 1, 0)(colours)),
    box(96, -300, 90, 70, metal, { rx: 5 }),
    line('M-40 -116V-150Q-40 -162 -26 -162T-14 -150', metal, 6),
    box(100, -122, 80, 7, dark, { rx: 3 }),
  ].join('')

/**
 * Boards lie 68 apart from -34 upwards. The boxes start 32 higher and are 32 tall, so they rest on
 * the first three boards, moving 30 to the right each time.
 */
export const rack: Piece = ({ wood, accent, leaf }) =>
  [
    shadow(180),
    line('M-80 0V-250M80 0V-250', dark, 6),
    times(4, (at) => box(-86, -34 - at * 68, 172, 8, wood, { rx: 2 })),
    times(3, (at) => box(-66 + at * 30, -66 - at * 68, 22, 32, [accent, '#eee7da', leaf][at] ?? accent, { rx: 3 })),
    disc(44, -118, 16, leaf),
    disc(40, -186, 15, accent),
  ].join('')

/**
 * The upper bed repeats the lower one 124 higher, pillow included. The ladder comes last because
 * it stands in front of both.
 */
export const bunk: Piece = ({ cloth, wood }) =>
  [
    shadow(300),
    line('M-140 0V-250M140 0V-250', wood, 12),
    times(
      2,
      (at) =>
        box(-140, -70 - at * 124, 280, 20, wood, { rx: 5 }) + box(-132, -94 - at * 124, 264, 26, cloth, { rx: 10 }),
    ),
    times(2, (at) => box(-126, -112 - at * 124, 60, 22, '#fff', { rx: 9 })),
    line('M84 -8V-196M124 -8V-196M84 -50H124M84 -92H124M84 -134H124', wood, 6),
  ].join('')

/**
 * Eight seams 43 apart run from -150 to 151, close to even on both sides.
 */
export const mattress: Piece = ({ cloth }) =>
  [
    shadow(380),
    box(-180, -74, 360, 70, '#faf8f4', { rx: 16 }),
    box(-180, -52, 360, 24, cloth, { rx: 4, opacity: 0.8 }),
    times(8, (at) => line(`M${-150 + at * 43} -72V-6`, '#000', 2, { opacity: 0.07 })),
  ].join('')

/**
 * Meant to be painted before its lamp, so that the light lies behind it.
 */
const glow = (x: number, y: number, radius: number) => disc(x, y, radius, '#ffe9b8', { opacity: 0.25 })

/**
 * Rows mix numbers and colours, hence the conversions. A shade's top is 42 above its y, so the one
 * at -170 reaches -212 and hides the end of its cord at -210; moving a shade means moving its
 * cord.
 */
export const pendant: Piece = ({ cloth, accent }) =>
  [
    line('M0 -330V-210M-70 -330V-160M70 -330V-176', dark, 3),
    box(-90, -334, 180, 8, dark, { rx: 3 }),
    ...[
      [0, -170, cloth],
      [-70, -120, accent],
      [70, -136, cloth],
    ].map(
      ([x = 0, y = 0, colour = '']) =>
        glow(Number(x), Number(y) + 26, 56) +
        group(
          `translate(${x} ${y})`,
          path('M-44 26Q-40 -40 0 -42Q40 -40 44 26Z', String(colour)),
          oval(0, 26, 44, 9, '#fff3d6'),
        ),
    ),
  ].join('')

/**
 * Three ovals, each 10 lower than the last, form the mount, the coloured ring and the lit disc; as
 * it hangs, there is no shadow.
 */
export const ceilingLamp: Piece = ({ cloth }) =>
  [
    glow(0, -150, 150),
    oval(0, -190, 150, 30, '#dcd8d0'),
    oval(0, -180, 150, 34, cloth),
    oval(0, -170, 128, 26, '#fffaf0'),
    line('M-150 -60L-60 -150M150 -60L60 -150M0 -44V-140', '#ffe9b8', 6, { opacity: 0.5 }),
  ].join('')

/**
 * The highlight reuses the shade's left edge, so reshaping the shade means reshaping both paths.
 */
export const tableLamp: Piece = ({ cloth, accent }) =>
  [
    glow(0, -130, 110),
    shadow(110),
    path('M-30 0Q-44 -50 -12 -96H12Q44 -50 30 0Z', accent),
    path('M-74 -92L-44 -178H44L74 -92Z', cloth),
    path('M-74 -92L-44 -178H-10L-20 -92Z', '#fff', { opacity: 0.28 }),
  ].join('')

/**
 * The glow is centred on x = 10, as are the shade and the bulb, while the bracket reaches in from
 * the left.
 */
export const wallLamp: Piece = ({ accent, cloth }) =>
  [
    glow(10, -170, 130),
    box(-70, -220, 22, 110, metal, { rx: 10 }),
    line('M-58 -160H0V-180', metal, 8),
    path('M-44 -120L-26 -206H44L62 -120Z', cloth),
    disc(10, -112, 16, accent, { opacity: 0.7 }),
  ].join('')

/**
 * Lamps at -110, 0 and 110 turn by -14, 0 and 14 degrees, which leans the outer beams inwards. The
 * rotation is applied before the shift, so each turns about its own mount on the rail.
 */
export const spot: Piece = ({ cloth }) =>
  [
    box(-170, -290, 340, 12, dark, { rx: 4 }),
    times(3, (at) =>
      group(
        `translate(${-110 + at * 110} -280) rotate(${(at - 1) * 14})`,
        path('M-20 66L-60 190H60L20 66Z', '#ffe9b8', { opacity: 0.35 }),
        line('M0 0V20', dark, 6),
        box(-20, 18, 40, 52, cloth, { rx: 8 }),
      ),
    ),
  ].join('')

/**
 * One half is drawn on the left, and a scale of -1 mirrors it for the right, so both sides change
 * together. The view and the window bar come first, to lie behind the cloth.
 */
export const curtain: Piece = ({ cloth, accent }: Palette) =>
  [
    box(-150, -310, 300, 300, '#dcebf2'),
    path('M-150 -90Q0 -150 150 -80V-10H-150Z', '#a9c6ab'),
    line('M0 -310V-10', '#fff', 8),
    line('M-190 -322H190', metal, 9),
    ...[-1, 1].map((side) =>
      group(
        `scale(${side} 1)`,
        path('M-186 -316H-60Q-84 -160 -70 0H-186Z', cloth),
        times(5, (at) =>
          line(`M${-170 + at * 22} -314Q${-176 + at * 20} -160 ${-172 + at * 21} -2`, '#000', 4, { opacity: 0.09 }),
        ),
        box(-188, -140, 104, 12, accent, { rx: 6 }),
      ),
    ),
  ].join('')

/**
 * A trapezoid, 400 wide in front and 240 at the back, makes it look laid on the floor. The border
 * is a stroke without fill, so the cloth shows through.
 */
export const rug: Piece = ({ cloth, accent }) =>
  [
    path('M-200 0L-120 -160H120L200 0Z', cloth),
    path('M-166 -14L-102 -146H102L166 -14Z', 'none', { stroke: accent, 'stroke-width': 7 }),
    path('M-90 -56L0 -116L90 -56L0 -26Z', accent, { opacity: 0.5 }),
    line('M-200 2H200', cloth, 7),
  ].join('')

/**
 * The sides curve inwards between four pointed corners; the seams are faint enough to work on any
 * cloth.
 */
export const cushion: Piece = ({ cloth }) =>
  [
    shadow(230),
    path('M-108 -216Q0 -192 108 -216Q90 -110 108 -6Q0 -30 -108 -6Q-90 -110 -108 -216Z', cloth),
    path('M-96 -204Q0 -182 96 -204Q88 -150 90 -120Q0 -160 -90 -110Z', '#fff', { opacity: 0.22 }),
    line('M-60 -180V-40M0 -174V-44M60 -180V-40', '#000', 3, { opacity: 0.08 }),
  ].join('')

/**
 * Each layer is 46 high but only 42 above the last, so they overlap by 4. Widths shrink from 300
 * to 276 and the left edge moves by 4 a layer, which keeps the pile centred.
 */
export const bedding: Piece = ({ cloth, accent }) =>
  [
    shadow(330),
    times(4, (at) =>
      box(-150 + at * 4, -50 - at * 42, 300 - at * 8, 46, [cloth, '#fbf8f2', accent, cloth][at] ?? cloth, { rx: 18 }),
    ),
    box(-70, -206, 140, 30, '#fff', { rx: 14 }),
  ].join('')

/**
 * The dark box behind is shifted by 7 to the right and down as a shadow on the wall. The hills
 * close at ±114 and -16, the edges of the canvas.
 */
export const painting: Piece = ({ cloth, accent, leaf, wall }) =>
  [
    box(-118, -318, 250, 320, '#000', { opacity: 0.1 }),
    box(-125, -325, 250, 320, dark, { rx: 3 }),
    box(-114, -314, 228, 298, wall),
    disc(34, -210, 54, accent),
    path('M-114 -80Q-40 -200 20 -110Q70 -170 114 -96V-16H-114Z', cloth),
    path('M-114 -50Q0 -110 114 -40V-16H-114Z', leaf, { opacity: 0.8 }),
  ].join('')

/**
 * The glass repeats the frame's outline 10 further in; the wood is the frame's colour.
 */
export const mirror: Piece = ({ wood }) =>
  [
    shadow(140),
    path('M-70 0V-250Q-70 -320 0 -320Q70 -320 70 -250V0Z', wood),
    path('M-60 -10V-250Q-60 -310 0 -310Q60 -310 60 -250V-10Z', '#dce8ec'),
    path('M-40 -120L30 -260M-20 -70L48 -200', 'none', { stroke: '#fff', 'stroke-width': 8, opacity: 0.7 }),
  ].join('')

/**
 * The pale oval stands for a hole in the figure, though it is painted on and not cut out.
 */
export const sculpture: Piece = ({ cloth }) =>
  [
    shadow(170),
    box(-70, -30, 140, 30, '#e9e4da', { rx: 4 }),
    path('M-50 -32Q-90 -150 0 -250Q80 -170 40 -90Q20 -60 52 -32Z', cloth),
    oval(2, -142, 22, 40, '#f7f4ee'),
    path('M-36 -40Q-70 -150 -4 -230Q-40 -140 -18 -40Z', '#fff', { opacity: 0.25 }),
  ].join('')

export const candle: Piece = ({ cloth, accent }) =>
  [
    shadow(190),
    ...[
      [-54, 110, cloth],
      [0, 160, accent],
      [54, 80, cloth],
    ].map(([x = 0, height = 0, colour = '']) => {
      // A candle stands on the floor, so its top is its height negated; the flame starts 34 above
      // and ends 2 above the top.
      const [left, top] = [Number(x), -Number(height)]
      return (
        box(left - 20, top, 40, Number(height), String(colour), { rx: 6 }) +
        path(`M${left} ${top - 34}q14 18 0 32q-14 -14 0 -32Z`, '#ffb74d')
      )
    }),
  ].join('')

/**
 * The marks turn by 30 degrees about the dial's centre, because the shift to 0 -160 is applied
 * after the rotation. Every third mark is 20 long and the rest 10.
 */
export const clock: Piece = ({ wood }) =>
  [
    disc(6, -152, 132, '#000', { opacity: 0.08 }),
    disc(0, -160, 130, wood),
    disc(0, -160, 114, '#fbf9f4'),
    times(12, (at) => group(`translate(0 -160) rotate(${at * 30})`, box(-3, -106, 6, at % 3 ? 10 : 20, dark))),
    line('M0 -160L-44 -200M0 -160L10 -240', dark, 8),
    disc(0, -160, 9, dark),
  ].join('')

/**
 * The spout and handle are one stroke over the pot's sides. The second cup is the first moved by
 * 48, spanning 98 to 136, and both end at -22, just above the tray.
 */
export const teaSet: Piece = ({ cloth, wood }) =>
  [
    shadow(300),
    box(-150, -20, 300, 18, wood, { rx: 8 }),
    path('M-90 -22Q-116 -110 -40 -116Q36 -110 10 -22Z', cloth),
    line('M8 -84Q44 -90 52 -116M-102 -92Q-146 -76 -98 -42', cloth, 11),
    disc(-40, -124, 10, wood),
    times(2, (at) =>
      path(
        `M${50 + at * 48} -56H${88 + at * 48}Q${86 + at * 48} -22 ${69 + at * 48} -22Q${52 + at * 48} -22 ${50 + at * 48} -56Z`,
        cloth,
      ),
    ),
  ].join('')
