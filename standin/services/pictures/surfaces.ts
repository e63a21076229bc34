/*
 * Draws samples of materials as SVG markup, on a square of 800 by 800. Each material is a function
 * of a base colour and a source of chance that joins strings in the order of painting: the ground
 * first, then its pattern, then any light or sheen on top. `all`, `times` and `light` are the
 * shared building blocks, and `surface` picks a material by name and hands it dice made from a
 * number.
 */
import { box, dice, disc, line, path, shading, type Dice } from './canvas'

/** Materials as a piece of 800 by 800 of them looks. */
type Surface = (hex: string, chance: Dice) => string

const all = (fill: string, opacity = 1) => box(0, 0, 800, 800, fill, { opacity })
const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, at) => draw(at)).join('')
/**
 * A white triangle over the upper left half, as if light fell from that corner.
 */
const light = (opacity: number) => path('M0 0H800L0 800Z', '#fff', { opacity })

const marble: Surface = (hex, { between }) =>
  all(hex) +
  times(9, (at) => {
    // Each vein begins at -20 and ends at 820, outside the square, so its ends don't show. Veins
    // 0, 3 and 6 are dark, the others white.
    const [y, bend] = [between(-100, 800), between(-160, 160)]
    return line(
      `M-20 ${y}Q200 ${y + bend} 380 ${y + 90}T820 ${y + 200 + bend}`,
      at % 3 ? '#fff' : '#6b655c',
      between(2, 12),
      { opacity: 0.28 },
    )
  }) +
  light(0.08)

/**
 * Takes the number of columns first and gives back the material, so that floors with other widths
 * can be added to the list.
 */
const planks =
  (across: number): Surface =>
  (hex, { between }) => {
    const wide = 800 / across
    return (
      all(hex) +
      times(across * 3, (at) => {
        // Columns are shifted up by different amounts so that the joints of neighbours don't line
        // up: for five columns by 0, 137, 274, 81 and 218.
        const [x, y] = [(at % across) * wide, Math.floor(at / across) * 330 - (((at % across) * 137) % 330)]
        const grain = times(3, (line1) =>
          line(`M${x + 16 + line1 * (wide / 4)} ${y}q${between(-10, 10)} 160 0 330`, '#000', 2, { opacity: 0.07 }),
        )
        // The ground colour is laid once below; each plank only darkens or lightens it by 2 to 12
        // percent, in turns.
        return (
          box(x, y, wide, 330, at % 2 ? '#000' : '#fff', {
            opacity: between(2, 12) / 100,
            stroke: '#3a2c20',
            'stroke-width': 2,
          }) + grain
        )
      })
    )
  }

const herringbone: Surface = (hex, { between }) =>
  all(hex) +
  times(80, (at) => {
    // Eight columns by ten rows, begun outside the square. Since eight is even, the parity of `at`
    // is that of the column, so whole columns lean the same way. Each piece turns around its own
    // middle, 80 and 27 from its corner.
    const [x, y] = [(at % 8) * 113 - 60, Math.floor(at / 8) * 90 - 60]
    return box(x, y, 160, 54, at % 2 ? '#fff' : '#000', {
      opacity: between(4, 20) / 100,
      stroke: '#3a2c20',
      'stroke-width': 2,
      transform: `rotate(${at % 2 ? 45 : -45} ${x + 80} ${y + 27})`,
    })
  })

/**
 * Faint discs overlap into uneven clouds; the two lines at 400 then divide the square into four
 * slabs.
 */
const concrete: Surface = (hex, { between }) =>
  all(hex) +
  times(36, () =>
    disc(between(0, 800), between(0, 800), between(30, 130), between(0, 1) ? '#fff' : '#000', { opacity: 0.035 }),
  ) +
  line('M400 0V800M0 400H800', '#000', 3, { opacity: 0.18 })

const pattern: Surface = (hex, { between }) =>
  all('#f4efe4') +
  times(16, (at) => {
    // Sixteen tiles of 200. The given colour is only used for the diamond, which stays 16 away
    // from the tile's edges; the ground and the disc on top share one cream, so the disc looks
    // like a hole.
    const [x, y] = [(at % 4) * 200, Math.floor(at / 4) * 200]
    return (
      box(x, y, 200, 200, 'none', { stroke: '#d8d0c0', 'stroke-width': 4 }) +
      path(`M${x + 100} ${y + 16}L${x + 184} ${y + 100}L${x + 100} ${y + 184}L${x + 16} ${y + 100}Z`, hex, {
        opacity: between(75, 100) / 100,
      }) +
      disc(x + 100, y + 100, 34, '#f4efe4')
    )
  })

/**
 * Squares of 44 in steps of 50, set in by 3, leave joints of 6 in which the ground shows.
 */
const mosaic: Surface = (hex, { between }) =>
  all('#ece8df') +
  times(256, (at) =>
    box((at % 16) * 50 + 3, Math.floor(at / 16) * 50 + 3, 44, 44, hex, { rx: 5, opacity: between(45, 100) / 100 }),
  )

const terrazzo: Surface = (hex, { between, of }) =>
  all(hex) +
  times(120, () => {
    // A chip is a triangle: two short strokes from a random corner, then closed. Its colour comes
    // from a fixed list, so the given one only shows between chips.
    const [x, y] = [between(0, 800), between(0, 800)]
    return path(
      `M${x} ${y}l${between(8, 34)} ${between(-14, 8)}l${between(-8, 14)} ${between(10, 30)}Z`,
      of(['#fff', '#8c7f6d', '#c98f6a', '#5e6b66', '#e8d9b8']),
    )
  })

const paint: Surface = (hex, { between }) => {
  // Kept because two parts need it: the handle hangs at `roller + 150`, the middle of the roller's
  // 300.
  const roller = between(60, 440)
  return (
    all('#f5f2ec') +
    path(
      `M60 60H740V${between(500, 600)}Q620 ${between(560, 660)} 500 560T260 ${between(560, 640)}T60 ${between(480, 560)}Z`,
      hex,
    ) +
    path(`M60 60H740V${between(100, 200)}H60Z`, '#fff', { opacity: 0.15 }) +
    box(roller, 610, 300, 70, '#d9d4ca', { rx: 30 }) +
    line(`M${roller + 150} 680V760`, '#8a5f3c', 34)
  )
}

const plaster: Surface = (hex, { between }) =>
  all(hex) +
  times(60, () =>
    line(
      `M${between(-60, 760)} ${between(0, 800)}q${between(40, 140)} ${between(-60, 60)} ${between(100, 240)} 0`,
      between(0, 1) ? '#fff' : '#000',
      between(6, 26),
      { opacity: 0.06 },
    ),
  )

const wallpaper: Surface = (hex, { between }) =>
  all(hex) +
  times(20, (at) => {
    // Odd rows move by 100, half a step, so that leaves stand between those of the row above.
    const [x, y] = [(at % 4) * 200 + (Math.floor(at / 4) % 2) * 100 + 40, Math.floor(at / 4) * 170 + 60]
    return (
      path(`M${x} ${y + 60}Q${x - 50} ${y} ${x} ${y - 60}Q${x + 50} ${y} ${x} ${y + 60}Z`, at % 3 ? '#fff' : '#000', {
        opacity: between(12, 42) / 100,
      }) + line(`M${x} ${y - 40}V${y + 84}`, '#000', 3, { opacity: 0.15 })
    )
  })

/**
 * Fifty threads in steps of 16 span the 800 in both directions; a dark and a light fold are then
 * laid over the weave.
 */
const fabric: Surface = (hex, { between }) =>
  all(hex) +
  times(
    50,
    (at) =>
      line(`M0 ${at * 16 + 4}H800`, '#000', 4, { opacity: 0.07 }) +
      line(`M${at * 16 + 4} 0V800`, '#fff', 4, { opacity: 0.1 }),
  ) +
  path(`M0 800Q260 ${between(460, 660)} 420 ${between(560, 720)}T800 ${between(320, 520)}V800Z`, '#000', {
    opacity: 0.1,
  }) +
  path(
    `M0 ${between(420, 640)}Q260 420 460 ${between(400, 500)}T800 ${between(180, 320)}v60Q600 420 460 560T0 700Z`,
    '#fff',
    {
      opacity: 0.16,
    },
  )

const leather: Surface = (hex, { between }) =>
  all(hex) +
  times(160, () =>
    disc(between(0, 800), between(0, 800), between(10, 26), 'none', {
      stroke: '#000',
      'stroke-width': 2,
      opacity: 0.09,
    }),
  ) +
  light(0.12) +
  line('M40 740H760', '#fff', 5, { opacity: 0.5 })

/**
 * The sheen has to be defined under the same id that the last box is filled with. It lies on top
 * at less than half strength, so the brushed lines stay visible.
 */
const metal: Surface = (hex, { between }) =>
  `<defs>${shading('sheen', '#fff', hex, true)}</defs>` +
  all(hex) +
  times(100, (at) => line(`M0 ${at * 8}H800`, at % 2 ? '#fff' : '#000', 2, { opacity: 0.1 })) +
  times(12, (at) =>
    box(0, between(0, 760), 800, between(20, 90), at % 2 ? '#fff' : '#000', { opacity: between(3, 10) / 100 }),
  ) +
  box(0, 0, 800, 800, 'url(#sheen)', { opacity: 0.4 })

/**
 * The coloured disc comes before the ribs, so it seems to lie behind ribbed glass.
 */
const glass: Surface = (hex, { between }) =>
  all('#d6e6e8') +
  disc(between(330, 470), between(330, 470), between(170, 270), hex, { opacity: between(40, 60) / 100 }) +
  times(
    20,
    (at) =>
      box(at * 40, 0, 20, 800, '#fff', { opacity: 0.35 }) + box(at * 40 + 20, 0, 4, 800, '#000', { opacity: 0.08 }),
  )

export const surfaces: Record<string, Surface> = {
  marble,
  planks: planks(5),
  herringbone,
  concrete,
  pattern,
  mosaic,
  terrazzo,
  paint,
  plaster,
  wallpaper,
  fabric,
  leather,
  metal,
  glass,
}

/**
 * An unknown name gives an empty string, and no dice are made for it.
 */
export const surface = (drawing: string, hex: string, number: number) => surfaces[drawing]?.(hex, dice(number)) ?? ''
