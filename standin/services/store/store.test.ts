/*
 * Runs the store on real files in a temporary folder, with node:fs replaced so that a switch makes
 * the disk seem full. The tests check that a failed write changes neither memory nor journal, that
 * a step lasts whole or not at all, and that stock merges with recorded changes. Each of them
 * opens the same path again, since only that shows what was written down.
 */
import type FileSystem from 'node:fs'
import { mkdtempSync, rmSync, statSync, truncateSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { Store } from './store'

/**
 * vi.mock is hoisted above the imports, so what its factory uses has to be hoisted with it.
 */
const disk = vi.hoisted(() => ({ isFull: false }))
vi.mock('node:fs', async (load) => {
  const fs = await load<typeof FileSystem>()
  const writeFileSync = (file: number | string, text: string) => {
    // On a full disk nine characters still reach the file, such as {"in":"ho, so the journal has a
    // torn line to cut off.
    fs.writeFileSync(file, disk.isFull ? text.slice(0, 9) : text)
    if (disk.isFull) throw new Error('ENOSPC')
  }
  // Windows cuts no file that is open for appending.
  const ftruncateSync = () => {
    throw new Error('EPERM')
  }
  return { ...fs, writeFileSync, ftruncateSync }
})

test('a change for which the disk has no room does not happen, and spoils nothing', () => {
  const folder = mkdtempSync(join(tmpdir(), 'store-'))
  const open = () => new Store(join(folder, 'world.jsonl'))
  const store = open()
  const homes = store.collection<{ id: number; name: string }>('homes')
  const first = homes.add({ name: '云栖里' })

  disk.isFull = true
  expect(() => homes.add({ name: '湖畔' })).toThrow('ENOSPC')
  expect(() => homes.change(first, { name: '湖畔' })).toThrow('ENOSPC')
  expect(() => homes.remove(first)).toThrow('ENOSPC')
  // An entry is written before the records change, so after three failures the first home is
  // untouched and the next add still gets id 2.
  expect(homes.all()).toEqual([first])

  disk.isFull = false
  const second = homes.add({ name: '拾光里' })
  store.close()
  const again = open()
  expect(again.collection('homes').all()).toEqual([first, second])
  again.close()
  rmSync(folder, { recursive: true })
})

test('a step lasts whole or not at all', () => {
  const folder = mkdtempSync(join(tmpdir(), 'store-'))
  const path = join(folder, 'world.jsonl')
  const open = () => {
    const store = new Store(path)
    return { store, wallets: store.collection<{ id: number; yuan: number }>('wallets') }
  }
  const { store, wallets } = open()
  const [rich, poor, gone] = [9, 1, 5].map((yuan) => wallets.add({ yuan }))
  const give = () => {
    wallets.change(rich!, { yuan: 4 })
    // A step within a step joins the outer one: it writes no line of its own and is undone with
    // it.
    store.step(() => wallets.change(poor!, { yuan: 6 }))
    wallets.remove(gone!)
    wallets.add({ yuan: 0 })
  }
  const refused = () =>
    store.step(() => {
      give()
      throw new Error('refused')
    })
  expect(refused).toThrow('refused')
  // A removal leaves its key in the map, so undoing it puts the record back at its old place; the
  // order is compared here too.
  expect(wallets.all()).toEqual([rich, poor, gone])
  disk.isFull = true
  expect(() => store.step(give)).toThrow('ENOSPC')
  disk.isFull = false
  expect(wallets.all()).toEqual([rich, poor, gone])

  store.step(give)
  store.close()
  const yuan = () => {
    const again = open()
    const left = again.wallets.all().map((wallet) => wallet.yuan)
    again.store.close()
    return left
  }
  expect(yuan()).toEqual([4, 6, 0])
  // Killed while the step was written.
  truncateSync(path, statSync(path).size - 9)
  // The whole step was one line, so cutting its end drops all four changes, and the three wallets
  // added before it remain.
  expect(yuan()).toEqual([9, 1, 5])
  rmSync(folder, { recursive: true })
})

test('stock is laid in at every start, as far as nobody has changed, removed or replaced it', () => {
  const folder = mkdtempSync(join(tmpdir(), 'store-'))
  const open = () => {
    const store = new Store(join(folder, 'world.jsonl'))
    const goods = store.collection<{ id: number; name: string }>('goods')
    goods.stock(() => ['沙发', '茶几', '吊灯', '地毯'].map((name, index) => ({ id: 5 + index, name })))
    return { store, goods }
  }
  const { store, goods } = open()
  const [sofa, table, , rug] = goods.all()
  if (sofa) goods.change(sofa, { name: '旧沙发' })
  if (table) goods.remove(table)
  if (rug) goods.remove(rug)
  goods.add({ id: rug?.id, name: '新地毯' })
  goods.add({ name: '书柜' })
  store.close()
  // Also after the journal was written anew before anybody had looked.
  for (const tidied of [false, true, false]) {
    const again = open()
    // Writes the journal anew while the stock is still unmade: the removal of 6 has to be kept
    // even so, or the table would come back.
    if (tidied) again.store.together(() => {})
    expect(again.goods.all().map(({ id, name }) => `${id} ${name}`)).toEqual([
      '5 旧沙发',
      '7 吊灯',
      '8 新地毯',
      '9 书柜',
    ])
    again.store.close()
  }
  rmSync(folder, { recursive: true })
})
