import { defaultOptions, parseAsync, renderDocument } from 'docx-preview'

type Steps = (() => unknown)[]

/** What the library draws with. It gives it to nobody, except as `this` of the function that makes elements. */
interface Renderer {
  currentFootnoteIds: string[]
  renderElements: (elements: unknown[], into?: HTMLElement) => unknown
  renderNotes: (ids: string[], notes: object) => HTMLElement | undefined
}

/** So many paragraphs or tables are drawn in one step. */
const atOnce = 20
/** In ms. Steps may take that long of a frame. */
const share = 8
const nextFrame = () => new Promise(requestAnimationFrame)

/** The library fills all pages at once. This leaves them empty, and the filling to the steps. */
function fillLater(renderer: Renderer, steps: Steps) {
  const { renderElements, renderNotes } = renderer
  renderer.renderElements = (elements, into) => {
    if (into?.tagName !== 'ARTICLE') return renderElements.call(renderer, elements, into)
    const notes = renderer.currentFootnoteIds
    for (let first = 0; first < elements.length; first += atOnce)
      steps.push(() => {
        renderer.currentFootnoteIds = notes
        renderElements.call(renderer, elements.slice(first, first + atOnce), into)
      })
    return []
  }
  // Only a page that is filled knows its notes.
  renderer.renderNotes = (ids, notes) => {
    const place = document.createElement('ol')
    place.hidden = true
    steps.push(() => place.replaceWith(renderNotes.call(renderer, ids, notes) ?? ''))
    return place
  }
}

function tameLink(link: HTMLAnchorElement) {
  if (/^https?:$/.test(link.protocol)) link.target = '_blank'
  else link.removeAttribute('href')
}

/**
 * Draws a Word document. It may carry pages of its own and links that run: neither gets into ours. The window would stand
 * still while hundreds of pages are drawn: they are filled in steps, the first at once.
 */
export async function draw(file: Blob, box: HTMLElement, gone: AbortSignal) {
  const steps: Steps = []
  let isKnown = false
  const options = {
    renderAltChunks: false,
    h(this: Renderer, part: Parameters<typeof defaultOptions.h>[0]) {
      if (!isKnown) fillLater(this, steps)
      isKnown = true
      const element = defaultOptions.h(part)
      if (element instanceof HTMLAnchorElement) tameLink(element)
      return element
    },
  }
  const parsed = await parseAsync(file, options)
  await nextFrame()
  box.append(...(await renderDocument(parsed, options)))

  const fill = () => {
    const end = performance.now() + share
    while (steps.length && performance.now() < end) steps.shift()!()
  }
  fill()
  void (async () => {
    while (steps.length && !gone.aborted) {
      await nextFrame()
      fill()
    }
  })()
}
