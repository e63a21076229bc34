import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { sheetsOf } from './merchantSheets'
import { buildPreviewRows, draftOf } from './previewRows'
import { autoMapColumns, chooseSheet } from './recognition'
import { tableOf } from './sheetTable'

/** Saved by a spreadsheet program, the last one by a stock-keeping program. */
test.each([
  [
    'furniture.xlsx',
    [
      { storeName: '藤编边柜', productSpecifications: 'MY-1', supplyPrice: 1280, length: 120, wide: 80, high: 60 },
      { storeName: '藤编边柜', supplyPrice: 1380, salesPrice: 2198, supplyDay: '15', styleTag: '现代,简约,北欧' },
      { storeName: '黑胡桃书桌', supplyPrice: 0, supplyDay: '现货', length: 160, high: 75 },
    ],
  ],
  [
    'lamps.xls',
    [
      { storeName: '云石吊灯', brand: '光屿', supplyPrice: 860.5, supplyDay: '10', length: 60, high: 40 },
      { storeName: '藤编落地灯', supplyPrice: 420, salesPrice: 699, supplyDay: '现货', weight: 6 },
    ],
  ],
  [
    'sofas.xls',
    [
      { storeName: '云朵沙发', supplyPrice: 1280, salesPrice: 2560, length: 98, wide: 95, high: 82 },
      { storeName: '云朵沙发', productSpecifications: 'MY-801 三人位', supplyPrice: 2980 },
      { storeName: '藤编休闲椅', supplyPrice: 0, supplyDay: '现货' },
      { storeName: '真皮沙发', supplyPrice: 12800.5, salesPrice: 19800, remark: '头层牛皮 可选色' },
    ],
  ],
  [
    'tiles.xlsx',
    [
      { storeName: '鱼肚白大板', productSpecifications: '750*1500', supplyPrice: 168 },
      { storeName: '砂岩砖', remark: '整箱起订' },
    ],
  ],
  ['exported.xls', [{ storeName: '边柜', supplyPrice: 1280 }]],
])('%s holds these products', (name, products) => {
  const bytes = readFileSync(join(import.meta.dirname, 'workbooks', name))
  const sheets = sheetsOf(new Uint8Array(bytes).buffer)
  const table = tableOf(sheets.find((sheet) => sheet.name === chooseSheet(sheets))!)
  const rows = buildPreviewRows(table, autoMapColumns(table.columns))
  const drafts = rows.map((row) => draftOf(row, 0))
  expect(drafts).toHaveLength(products.length)
  expect(drafts).toMatchObject(products)
})
