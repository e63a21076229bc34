import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'
import UPNG from 'upng-js'
import { findBrowser } from './browser.mjs'

/**
 * Makes the pictures that must be PNG out of the drawings in renderer/components/icons/pictures: the application's icon,
 * and the icons that embed one. Run it after changing a drawing, and commit what it writes.
 */

const root = fileURLToPath(new URL('..', import.meta.url))
const icons = `${root}renderer/components/icons`

const browser = await chromium.launch({ executablePath: findBrowser(), args: ['--no-sandbox'] })
const page = await browser.newPage()

/** Fewer `colours` make a smaller file; 0 keeps them all. */
async function toPng(drawing, width, height = width, colours = 0) {
  const svg = await readFile(`${icons}/pictures/${drawing}.svg`, 'utf8')
  await page.setViewportSize({ width, height })
  await page.setContent(`<style>body { margin: 0 } svg { display: block; width: 100vw; height: 100vh }</style>${svg}`)
  const picture = UPNG.decode(await page.screenshot({ omitBackground: true }))
  return Buffer.from(UPNG.encode(UPNG.toRGBA8(picture), width, height, colours))
}

/** An Apple icon is a list of PNG files, each after its type and length. */
function toIcns(pictures) {
  const entry = (type, data) => {
    const head = Buffer.alloc(8)
    head.write(type, 'latin1')
    head.writeUInt32BE(data.length + 8, 4)
    return Buffer.concat([head, data])
  }
  return entry('icns', Buffer.concat(Object.entries(pictures).map(([type, data]) => entry(type, data))))
}

await mkdir(`${root}static`, { recursive: true })
await mkdir(`${root}build/icons`, { recursive: true })
const mark = {}
for (const size of [16, 32, 48, 64, 128, 256, 512, 1024]) mark[size] = await toPng('mark', size)
await writeFile(`${root}static/256x256.png`, mark[256])
// The size of a tray on macOS, and the same for fine screens.
await writeFile(`${root}static/tray.png`, await toPng('mark', 18))
await writeFile(`${root}static/tray@2x.png`, await toPng('mark', 36))
await writeFile(`${root}build/icons/icon.png`, mark[512])
await writeFile(
  `${root}build/icons/icon.icns`,
  toIcns({ icp4: mark[16], icp5: mark[32], ic07: mark[128], ic08: mark[256], ic09: mark[512], ic10: mark[1024] }),
)
for (const size of [16, 32, 48, 64, 128, 256, 512])
  await writeFile(`${root}build/icons/${size}x${size}.png`, mark[size])

/** The box of an icon, and the pixels of the picture in it. */
const embedded = {
  article_detail: { width: 43, height: 25, pixels: { width: 43, height: 25 } },
  logo: { width: 93, height: 40, pixels: { width: 594, height: 254 } },
  success_icon: { width: 208, height: 177, pixels: { width: 208, height: 177 } },
}
for (const [name, { width, height, pixels }] of Object.entries(embedded)) {
  const data = (await toPng(name, pixels.width, pixels.height, 8)).toString('base64')
  await writeFile(
    `${icons}/symbols/${name}.svg`,
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">
  <pattern id="picture" patternUnits="userSpaceOnUse" width="${width}" height="${height}">
    <image width="${width}" height="${height}" href="data:image/png;base64,${data}"/>
  </pattern>
  <rect width="${width}" height="${height}" fill="url(#picture)"/>
</svg>
`,
  )
}
await browser.close()
