import { parseAsync, renderDocument } from 'docx-preview'

const atOnce = 5
const nextFrame = () => new Promise(requestAnimationFrame)

/**
 * Draws a Word document. It may carry pages of its own and links that run: neither gets into ours. The window would stand
 * still while it lays out hundreds of pages: they show in steps, the first at once.
 */
export async function draw(file: Blob, box: HTMLElement, gone: AbortSignal) {
  const options = { renderAltChunks: false }
  const document = await parseAsync(file, options)
  await nextFrame()
  box.append(...(await renderDocument(document, options)))
  for (const link of box.querySelectorAll('a')) {
    if (/^https?:$/.test(link.protocol)) link.target = '_blank'
    else link.removeAttribute('href')
  }

  const pages = [...box.querySelectorAll<HTMLElement>('section')].slice(atOnce)
  for (const page of pages) page.style.display = 'none'
  void (async () => {
    while (pages.length && !gone.aborted) {
      await nextFrame()
      for (const page of pages.splice(0, atOnce)) page.style.display = ''
    }
  })()
}
