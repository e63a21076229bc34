import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import UPNG from 'upng-js'
import { afterAll, expect, test } from 'vitest'
import { canScale, scaled } from './scaled'

const folder = mkdtempSync(join(tmpdir(), 'scaled-'))
afterAll(() => rmSync(folder, { recursive: true }))
const picture = join(folder, 'picture.png')
writeFileSync(picture, Buffer.from(UPNG.encode([new Uint8Array(800 * 400 * 4).buffer], 800, 400, 0)))

test.runIf(canScale()).each([
  ['image/resize,w_300,m_lfit/quality,q_70', 300, 150],
  ['image/resize,m_fill,h_100,w_100', 100, 100],
  ['image/resize,w_3000,m_lfit', 800, 400],
])('a picture asked for as %s is %i by %i', async (process, width, height) => {
  const { data } = (await scaled(picture, process))!
  expect(UPNG.decode(data)).toMatchObject({ width, height })
})

test('what is no picture, or asked for whole, stays as it is', async () => {
  const text = join(folder, 'text.txt')
  writeFileSync(text, 'text')
  expect(await scaled(text, 'style/400X400')).toBeUndefined()
  expect(await scaled(picture, 'image/quality,q_70')).toBeUndefined()
})
