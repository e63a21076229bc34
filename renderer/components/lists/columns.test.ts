/*
 * Feeds `laidDown` six columns of mixed widths and sides, then checks where the fixed ones hold.
 */
import { expect, test } from 'vitest'
import { laidDown } from './columns'

test('columns that stay in sight keep their places, and leave room for those beyond them', () => {
  const { placed, style } = laidDown([
    { label: '序号', width: 50, fixed: true },
    { label: '名称', width: 200, fixed: 'left' },
    { label: '备注', minWidth: 300 },
    { label: '状态', width: 120, fixed: 'right' },
    { label: '时间', width: 160 },
    { label: '操作', width: 80, fixed: 'right' },
  ])
  // An offset sums the fixed columns between a column and its edge. 状态 keeps 80px for 操作 alone, as
  // 时间 between them isn't fixed.
  expect(placed.map(({ column, style, class: side }) => [column.label, style.split('; ')[1], side])).toEqual([
    ['序号', 'left: 0px', 'left'],
    ['名称', 'left: 50px', 'left inner'],
    ['备注', undefined, ''],
    ['状态', 'right: 80px', 'right inner'],
    ['时间', undefined, ''],
    ['操作', 'right: 0px', 'right inner'],
  ])
  expect(style).toMatchObject({ '--covered-left': '250px', '--covered-right': '200px' })
})
