import { readFile, writeFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { fileURLToPath } from 'node:url'
import loadPathKit from 'pathkit-wasm/bin/pathkit.js'
import svg2ttf from 'svg2ttf'
import woff2 from 'wawoff2'

/**
 * Makes the icon fonts and their classes out of the drawings in renderer/components/icons/glyphs. iconFonts.json says
 * which class shows which drawing, by which character. Run it after changing either, and commit what it writes.
 */

const icons = fileURLToPath(new URL('../renderer/components/icons', import.meta.url))
const pathKit = await loadPathKit({
  wasmBinary: await readFile(createRequire(import.meta.url).resolve('pathkit-wasm/bin/pathkit.wasm')),
})

const em = 1024
const ascent = 896
const scale = em / 24

/** A glyph is an area, our drawings are lines of one width: this gives the area that a line covers. */
async function toOutline(drawing) {
  const svg = await readFile(`${icons}/glyphs/${drawing}.svg`, 'utf8')
  const line = pathKit.FromSVGString(svg.match(/ d="([^"]+)"/)[1])
  return line
    .transform(scale, 0, 0, 0, -scale, ascent, 0, 0, 1)
    .stroke({ width: 1.8 * scale, cap: pathKit.StrokeCap.ROUND, join: pathKit.StrokeJoin.ROUND })
    .toSVGString()
}

async function toFont(family, glyphs) {
  const drawings = Object.fromEntries(Object.values(glyphs))
  const outlines = await Promise.all(
    Object.entries(drawings).map(
      async ([code, drawing]) => `<glyph glyph-name="u${code}" unicode="&#x${code};" d="${await toOutline(drawing)}"/>`,
    ),
  )
  const font = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="${family}" horiz-adv-x="${em}">
    <font-face font-family="${family}" units-per-em="${em}" ascent="${ascent}" descent="${ascent - em}"/>
    <missing-glyph horiz-adv-x="0"/>${outlines.join('')}</font></defs></svg>`
  // A fixed time, so that the same drawings give the same file.
  return woff2.compress(svg2ttf(font, { ts: 0 }).buffer)
}

const toStyles = (family, glyphs) => `@font-face {
  font-family: '${family}';
  src: url('./${family}.woff2') format('woff2');
}

.${family} {
  font-family: '${family}' !important;
  font-size: 16px;
  font-style: normal;
  -webkit-font-smoothing: antialiased;
}
${Object.entries(glyphs)
  .map(
    ([name, [code]]) => `\n.${name}::before {\n  font-family: '${family}';\n  content: '\\${code.toLowerCase()}';\n}\n`,
  )
  .join('')}`

const fonts = Object.entries(JSON.parse(await readFile(`${icons}/iconFonts.json`, 'utf8')))
for (const [family, glyphs] of fonts) await writeFile(`${icons}/${family}.woff2`, await toFont(family, glyphs))
await writeFile(`${icons}/iconFonts.css`, fonts.map((font) => toStyles(...font)).join('\n'))
