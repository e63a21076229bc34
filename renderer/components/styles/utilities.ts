/** Classes for screens that set distances and sizes in their markup. Of two that set the same property the later rule wins. */

const rule = (selector: string, declarations: string) => `.${selector} { ${declarations} }`
const countTo = (last: number, first = 0) => Array.from({ length: last - first + 1 }, (_, index) => first + index)

const families = {
  m: 'margin',
  p: 'padding',
  f: 'font-size',
  lh: 'line-height',
  br: 'border-radius',
  ml: 'margin-left',
  pl: 'padding-left',
  mt: 'margin-top',
  pt: 'padding-top',
  mr: 'margin-right',
  pr: 'padding-right',
  mb: 'margin-bottom',
  pb: 'padding-bottom',
}

export const utilityStyles = [
  rule('df', 'display: flex'),
  rule('dfa', 'display: flex; align-items: center'),
  rule('dfc', 'display: flex; align-items: center; justify-content: center'),
  rule('dfb', 'display: flex; align-items: center; justify-content: space-between'),
  rule('dfsa', 'display: flex; align-items: center; justify-content: space-around'),
  rule('flex-1', 'flex: 1'),
  // By number first, so that of an all-sides and a one-side class the larger one holds for that side.
  ...countTo(100).flatMap((pixels) =>
    Object.entries(families).map(([prefix, property]) => rule(`${prefix}${pixels}`, `${property}: ${pixels}px`)),
  ),
  ...countTo(31, 10).map((pixels) => rule(`f-${pixels}`, `font-size: ${pixels}px`)),
  rule('bt', 'border-top: 1px solid #f1f2f4'),
  rule('bb', 'border-bottom: 1px solid #f1f2f4'),
  rule('hover:hover', 'cursor: pointer; opacity: 0.7'),
  rule('cu', 'cursor: pointer'),
  rule('dan', 'overflow: hidden; text-overflow: ellipsis; white-space: nowrap'),
  rule('dao', 'display: -webkit-box; overflow: hidden; -webkit-box-orient: vertical; -webkit-line-clamp: 2'),
].join('\n')
