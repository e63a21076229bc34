import { createHash, randomBytes } from 'node:crypto'
import { mkdirSync, truncateSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import manifest from '../../../../package.json'
import { zip } from '../../files/zip'
import type { World } from '../../world'
import { documentFiles } from './seedDocuments'

/** Starts like the companion client's launcher does, and notes what it was asked to open. */
const launcher = '#!/bin/sh\necho "$1" >> "$(dirname "$0")/opened.log"\n'

/** Attachments of goods, by name and size in MB; the first is large enough to be followed while it loads. */
export const attachments = [
  ['客厅场景.zip', 12],
  ['主卧软装.zip', 3],
  ['餐厨一体.zip', 2],
  ['书房灯光.zip', 2],
  ['阳台花园.zip', 1],
] as const

function feed(file: string) {
  const sha512 = createHash('sha512').update('').digest('base64')
  return [
    `version: ${manifest.version}`,
    'files:',
    `  - url: ${file}`,
    `    sha512: ${sha512}`,
    '    size: 0',
    `path: ${file}`,
    `sha512: ${sha512}`,
    `releaseDate: '2026-01-01T00:00:00.000Z'`,
  ].join('\n')
}

/** What is downloaded: the companion client and its scene packs, the attachments, the feed of updates. */
export function seedFiles({ files }: World) {
  const write = (name: string, content: string | Buffer) => {
    const place = join(files, name)
    mkdirSync(dirname(place), { recursive: true })
    writeFileSync(place, content)
  }
  const archive = zip([
    { name: 'vstart.exe', bytes: Buffer.from(launcher), mode: 0o755 },
    { name: 'VT/Content/Paks/outdated.pak', bytes: randomBytes(1000), mode: 0o644 },
  ])
  write('companion/companion_2.zip', archive)
  write('companion/repair_tools.zip', zip([{ name: 'readme.txt', bytes: Buffer.from('修复工具\n'), mode: 0o644 }]))
  for (const pack of ['living', 'bedroom']) write(`paks/${pack}.pak`, randomBytes(300_000))
  for (const [name, size] of attachments) {
    write(`sucai/demo/${name}`, '')
    // What they hold doesn't matter, only how long it takes.
    truncateSync(join(files, 'sucai/demo', name), size * 1024 * 1024)
  }
  for (const [name, document] of Object.entries(documentFiles)) write(`documents/${name}`, document)
  for (const folder of ['', 'test/']) {
    write(`installers/${folder}latest.yml`, feed('setup.exe'))
    write(`installers/${folder}latest-linux.yml`, feed('setup.deb'))
    write(`installers/${folder}latest-mac.yml`, feed('setup.dmg'))
  }
}
