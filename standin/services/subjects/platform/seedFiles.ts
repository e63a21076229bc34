import { randomBytes } from 'node:crypto'
import { mkdirSync, readFileSync, truncateSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { zip } from '../../files/zip'
import type { World } from '../../world'
import { documentFiles, page } from './seedDocuments'
import { seedInstallers } from './seedInstallers'

/** Starts as the companion client's launcher does, and ends at once. Windows runs no scripts under that name. */
const launcher = () => (process.platform === 'win32' ? readFileSync(process.execPath) : Buffer.from('#!/bin/sh\n'))

/** Attachments of goods, by name and size in MB; the first is large enough to be followed while it loads. */
export const attachments = [
  ['客厅灯光100%.zip', 12],
  ['主卧软装.zip', 3],
  ['餐厨一体.zip', 2],
  ['书房灯光.zip', 2],
  ['阳台花园.zip', 1],
] as const

/** What is downloaded: the companion client and its scene packs, the attachments, the feed of updates. */
export function seedFiles({ files }: World) {
  const write = (name: string, content: string | Buffer) => {
    const place = join(files, name)
    mkdirSync(dirname(place), { recursive: true })
    writeFileSync(place, content)
  }
  const archive = zip([
    { name: 'vstart.exe', bytes: launcher(), mode: 0o755 },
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
  write('documents/增值税发票.pdf', page('Invoice'))
  for (const folder of ['', 'test']) seedInstallers(join(files, 'installers', folder))
}
