/*
 * Packs small archives with names in several encodings, unpacks them and compares the resulting
 * tree. A second group tries names that lead out of the target folder, and expects an error and an
 * untouched disk.
 */
import { mkdtemp, readdir, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { zip } from '../../standin/services/files/zip'
import { unzip } from './unzip'

let folder: string
const files = async () => (await readdir(folder, { recursive: true })).sort()
/**
 * The archive lies beside the target and is removed even when unpacking fails, so `files` lists
 * only what unzip has made.
 */
async function unpack(...names: (string | Buffer)[]) {
  const archive = join(folder, 'a.zip')
  await writeFile(archive, zip(names.map((name) => ({ name, bytes: Buffer.from('x'), mode: 0o644 }))))
  await unzip(archive, join(folder, 'client')).finally(() => rm(archive))
}
/** As Chinese versions of Windows write it. */
const gbk = (hex: string, rest = '') => Buffer.concat([Buffer.from(hex, 'hex'), Buffer.from(rest, 'latin1')])

beforeEach(async () => void (folder = await mkdtemp(join(tmpdir(), 'unzip-'))))
afterEach(() => rm(folder, { recursive: true }))

it.each([
  ['told to be UTF-8', ['模/绘境.pak', 'a.pak'], ['client/a.pak', 'client/模', 'client/模/绘境.pak']],
  ['UTF-8 as a Mac writes it', [Buffer.from('绘境.pak')], ['client/绘境.pak']],
  // The first of these could be UTF-8, and the second byte of the last letter is a backslash.
  [
    'GBK',
    [gbk('c4a3'), gbk('bbe6beb3', '\\a.pak'), gbk('815c')],
    ['client/乗', 'client/模', 'client/绘境', 'client/绘境/a.pak'],
  ],
])('understands names that are %s', async (_, names, expected) => {
  await unpack(...names)
  expect(await files()).toEqual(['client', ...expected].sort())
})

it.each(['../x', '..\\x', '/tmp/x', '\\\\host\\x', 'C:\\x', 'a\\..\\..\\x'])(
  'writes nothing where an archive leads out of its folder by %s',
  async (name) => {
    // Each name comes as text, as bare bytes, and behind a GBK folder with backslashes, since the
    // separators and the encoding take different ways through unzip.
    for (const written of [name, Buffer.from(name), gbk('bbe6beb3', `\\..\\${name}`)]) {
      // Two harmless names come before the bad one. That they aren't written either shows that all
      // names are checked before the first file is made.
      await expect(unpack('a', gbk('bbe6beb3'), written)).rejects.toThrow(/relative path|absolute path/)
      expect(await files()).toEqual([])
    }
  },
)
