/**
 * The editor reads a text as a row of lines, tables and videos. Whatever stands elsewhere, such as text beside a video or
 * pictures in a box, it would drop. This gives any text that form.
 */
const inLine = 'a, b, br, code, em, font, i, img, s, span, strike, strong, sub, sup, u'
const line = 'p, h1, h2, h3, h4, h5, h6, blockquote'
const whole = 'ul, ol, table, pre, hr, video, [data-w-e-type]'

export function toLines(html: string) {
  const { body } = new DOMParser().parseFromString(html, 'text/html')
  const each = (selector: string, change: (element: Element) => void) => body.querySelectorAll(selector).forEach(change)
  const unwrap = (element: Element) => element.replaceWith(...element.childNodes)

  each('a:has(img, video)', unwrap)
  each('abbr, big, cite, del, ins, kbd, label, mark, q, small, time', unwrap)
  each('li :is(p, div)', (part) => {
    if (part.previousSibling) part.before(document.createElement('br'))
    unwrap(part)
  })
  each('li > :is(ul, ol)', (list) => list.closest('li')!.after(list))
  return [...linesOf(body)].map((line) => line.outerHTML).join('')
}

const staysInLine = (element: Element) => element.matches(inLine) && !element.querySelector(`:not(${inLine})`)

function* linesOf(box: Element): Generator<Element> {
  let open: Element | undefined
  // Taken into lines, they leave the box.
  const nodes = [...box.childNodes]
  for (const node of nodes) {
    if (!(node instanceof Element)) {
      if (open || node.textContent?.trim()) (open ??= lineLike(box)).append(node)
    } else if (staysInLine(node)) {
      ;(open ??= lineLike(box)).append(node)
    } else {
      if (open) yield open
      open = undefined
      const isRead = node.matches(whole) || (node.matches(line) && [...node.children].every(staysInLine))
      if (isRead) yield node
      else yield* linesOf(node)
    }
  }
  if (open) yield open
}

/** An empty line that looks as its box has it. */
function lineLike(box: Element) {
  if (box.matches(line)) return box.cloneNode() as Element
  const paragraph = document.createElement('p')
  const style = box.getAttribute('style')
  if (style) paragraph.setAttribute('style', style)
  return paragraph
}
