import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import UPNG from 'upng-js'
import { afterAll, expect, test } from 'vitest'
import { canScale, scaled } from './scaled'

const folder = mkdtempSync(join(tmpdir(), 'scaled-'))
afterAll(() => rmSync(folder, { recursive: true }))
const picture = join(folder, 'picture.png')
const pixels = Uint8Array.from({ length: 800 * 400 * 4 }, (_, index) => (index % 4 === 3 ? 255 : (index * index) >> 9))
writeFileSync(picture, Buffer.from(UPNG.encode([pixels.buffer], 800, 400, 0)))

const make = async (file: string, process: string) => {
  const made = await scaled(file, process)
  return made === 'refused' ? undefined : made
}

test.runIf(canScale()).each([
  ['image/resize,w_300,m_lfit/quality,q_70', 300, 150],
  ['image/resize,m_fill,h_100,w_100', 100, 100],
  ['image/resize,w_3000,m_lfit', 800, 400],
])('a picture asked for as %s is %i by %i', async (process, width, height) => {
  const { data } = (await make(picture, process))!
  expect(UPNG.decode(data)).toMatchObject({ width, height })
})

test.runIf(canScale())('a lower quality makes JPEG pictures smaller, and leaves PNG as they are', async () => {
  const sizes = async (process: string) => {
    const made = await Promise.all([70, 10].map((quality) => make(picture, `${process}/quality,q_${quality}`)))
    return made.map((one) => one!.data.length)
  }
  const [png = 0, samePng] = await sizes('image/resize,w_300')
  const [jpeg = 0, smallerJpeg = 0] = await sizes('image/resize,w_300/format,jpg')
  expect(samePng).toBe(png)
  expect(jpeg).toBeLessThan(png)
  expect(smallerJpeg).toBeLessThan(jpeg)
})

test('what is no picture, or asked for whole, stays as it is; above 20 MB nothing is scaled', async () => {
  const [text, large] = ['text.txt', 'large.png'].map((name) => join(folder, name)) as [string, string]
  writeFileSync(text, 'text')
  writeFileSync(large, Buffer.alloc(20 * 1024 * 1024 + 1))
  expect(await scaled(text, 'style/400X400')).toBeUndefined()
  expect(await scaled(picture, 'image/quality,q_70')).toBeUndefined()
  expect(await scaled(large, 'style/400X400')).toBe('refused')
})
