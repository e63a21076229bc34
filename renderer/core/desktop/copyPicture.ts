import { toast } from '../prompts'

/** Puts a part of the page on the clipboard as a picture, sharp enough to be sent on, and tells how that went. */
export async function copyPicture(part: HTMLElement) {
  let failure = '系统错误,请重试'
  try {
    const { domToBlob } = await import('modern-screenshot')
    failure = '生成图片失败,请重试'
    let missing = false
    const picture = await domToBlob(part, {
      scale: 2 * devicePixelRatio,
      // Nobody can press a button in a picture.
      filter: (node) => !(node instanceof HTMLButtonElement),
      fetch: {
        // Pictures that the page has cached without leave to read them would be missing.
        requestInit: { cache: 'reload' },
        // Else one that can't be had would be left out in silence.
        placeholderImage() {
          missing = true
          return ''
        },
      },
    })
    if (missing) throw new Error('A picture could not be read')
    failure = '复制失败,请重试'
    await navigator.clipboard.write([new ClipboardItem({ 'image/png': picture })])
    toast('success', '复制成功')
  } catch {
    toast('error', failure)
  }
}
