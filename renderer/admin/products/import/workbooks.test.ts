import { read } from '@e965/xlsx'
import { writeXlsx } from 'hucre'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { sheetsOf } from './merchantSheets'
import { buildPreviewRows, draftOf } from './previewRows'
import { autoMapColumns, chooseSheet } from './recognition'
import { sheetsOnly } from './sheetsOnly'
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
  // With photos, last year's prices hidden in a column and in a sheet, and a rug that is no longer made in a row.
  [
    'rugs.xls',
    [
      { storeName: '羊毛地毯', supplyPrice: 1280, length: 200 },
      { storeName: '丝绒地毯', supplyPrice: 2680, length: 400 },
    ],
  ],
  ['exported.xls', [{ storeName: '边柜', supplyPrice: 1280 }]],
])('%s holds these products', async (name, products) => {
  const bytes = readFileSync(join(import.meta.dirname, 'workbooks', name))
  const sheets = await sheetsOf(new Uint8Array(bytes).buffer)
  const table = tableOf(sheets.find((sheet) => sheet.name === chooseSheet(sheets))!)
  const rows = buildPreviewRows(table, autoMapColumns(table.columns)).rows
  const drafts = rows.map((row) => draftOf(row, 0))
  expect(drafts).toHaveLength(products.length)
  expect(drafts).toMatchObject(products)
})

test('of a workbook with photos, only what is seen of its sheets is read', async () => {
  const images = [{ data: new Uint8Array(9), type: 'png' as const, anchor: { from: { row: 1, col: 0 } } }]
  const rows = [
    ['成本', '产品名称', '型号', '供货价', '图片'],
    [800, '单椅', 801, 1280, null],
    [900, '单椅', 802, 1380, null],
    [null, null, 803, 1480, '=DISPIMG("ID_8A3F",1)'],
  ]
  const { buffer } = await writeXlsx({
    sheets: [
      { name: '成本', hidden: true, rows },
      {
        name: '报价',
        rows,
        images,
        columns: [{ hidden: true }, {}, { numFmt: '"MY-"0000' }],
        rowDefs: new Map([[2, { hidden: true }]]),
        merges: [{ startRow: 2, endRow: 3, startCol: 1, endCol: 1 }],
      },
    ],
  })
  const { keys } = read(await sheetsOnly(buffer.slice(0) as ArrayBuffer), { bookFiles: true }) as { keys?: string[] }
  expect(keys).toContain('xl/worksheets/sheet2.xml')
  expect(keys!.filter((path) => path.includes('media'))).toEqual([])
  const [sheet, ...others] = await sheetsOf(buffer as ArrayBuffer)
  expect(others).toEqual([])
  expect(sheet!.rows).toEqual([
    ['产品名称', '型号', '供货价', '图片'],
    ['单椅', 'MY-0801', 1280, ''],
    [],
    ['单椅', 'MY-0803', 1480, ''],
  ])
})
