/*
 * Draws a company's name mark, its business licence and a bank receipt from the company's number
 * alone. The mark and the licence share one name lookup, while the receipt just puts the number
 * into its text. Parts are painted in the order they are passed, so the backgrounds come first.
 */
import { companyNames } from '../subjects/account/seedCompanies'
import { box, disc, line, paletteOf, picture, words } from './canvas'

/**
 * Numbers start at 1, so 1 reads index 0; 0 or a number past the list finds nothing and gets the
 * fallback name.
 */
const nameOf = (number: number) => companyNames[number - 1] ?? '示例企业有限公司'

/** Name mark of a company, 300 by 300. */
export function company(number: number) {
  const { accent } = paletteOf(number + 40)
  // Takes off one leading city, since companies of the same city would otherwise show the same two
  // characters; the fallback name has none and gives 示例.
  const name = nameOf(number).replace(/^(杭州|上海|浙江|佛山|南通|中山|绍兴|景德镇|湖州|台州|慈溪)/, '')
  return picture(300, 300, box(0, 0, 300, 300, accent), words(150, 186, 104, name.slice(0, 2), '#fff'))
}

/** A business licence, 900 by 640. */
export function licence(number: number) {
  // Rows are 64 apart from y = 240, so the fourth is at 432.
  const lines = [
    ['名　　称', nameOf(number)],
    ['类　　型', '有限责任公司'],
    ['经营范围', '家居用品销售；室内装饰设计服务'],
    ['营业期限', '长期'],
  ]
  return picture(
    900,
    640,
    box(0, 0, 900, 640, '#fbf6e9'),
    box(24, 24, 852, 592, 'none', { stroke: '#c9a86a', 'stroke-width': 6 }),
    words(450, 130, 60, '营业执照', '#3a3531'),
    line('M180 170H720', '#c9a86a', 3),
    ...lines.flatMap(([label = '', value = ''], index) => [
      words(190, 240 + index * 64, 24, label, '#7a7268'),
      words(520, 240 + index * 64, 24, value, '#3a3531'),
    ]),
    disc(740, 520, 62, 'none', { stroke: '#c8372d', 'stroke-width': 6 }),
    words(740, 532, 30, '登记机关', '#c8372d'),
  )
}

/** What a bank gives for a transfer, 900 by 460. */
export const receipt = (number: number) =>
  picture(
    900,
    460,
    box(0, 0, 900, 460, '#f4f8fd'),
    box(24, 24, 852, 412, 'none', { stroke: '#7d9cc4', 'stroke-width': 3 }),
    words(450, 96, 40, '银行电子回单', '#2b4669'),
    line('M60 128H840', '#7d9cc4', 2),
    ...[
      `回单编号　${String(20_260_000 + number)}`,
      '业务类型　转账汇款',
      '付款人　　岚序筑映平台',
      '交易状态　成功',
    ].map((text, index) => words(80, 190 + index * 56, 26, text, '#44566c', 'start')),
    disc(740, 330, 66, 'none', { stroke: '#c8372d', 'stroke-width': 5 }),
    words(740, 341, 28, '业务专用章', '#c8372d'),
  )
