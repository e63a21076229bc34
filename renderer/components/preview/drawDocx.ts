import { renderAsync } from 'docx-preview'

/** Draws a Word document. It may carry pages of its own and links that run: neither gets into ours. */
export async function draw(file: Blob, box: HTMLElement) {
  await renderAsync(file, box, undefined, { renderAltChunks: false })
  for (const link of box.querySelectorAll('a')) {
    if (/^https?:$/.test(link.protocol)) link.target = '_blank'
    else link.removeAttribute('href')
  }
}
