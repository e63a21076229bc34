import { toast } from '../prompts'

const nothing = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7'

/**
 * Puts a part of the page on the clipboard as a picture, sharp enough to be sent on, and tells how that went. Pictures in it
 * that can't be read are left out, but for those marked `data-needed`: without its code, a poster leads nowhere.
 */
export async function copyPicture(part: HTMLElement) {
  let failure = '系统错误,请重试'
  try {
    const { domToBlob } = await import('modern-screenshot')
    failure = '生成图片失败,请重试'
    const missing: HTMLElement[] = []
    const picture = await domToBlob(part, {
      scale: 2 * devicePixelRatio,
      timeout: 10_000,
      // Nobody can press a button in a picture.
      filter: (node) => !(node instanceof HTMLButtonElement),
      fetch: {
        // Pictures that the page has cached without leave to read them would be missing.
        requestInit: { cache: 'reload' },
        placeholderImage(unread) {
          missing.push(unread as HTMLElement)
          return nothing
        },
      },
    })
    if (missing.some(({ dataset }) => 'needed' in dataset)) throw new Error('The code could not be read')
    failure = '复制失败,请重试'
    await navigator.clipboard.write([new ClipboardItem({ 'image/png': picture })])
    if (missing.length) toast('warning', '已复制，但有图片无法读取，未包含在内')
    else toast('success', '复制成功')
  } catch {
    toast('error', failure)
  }
}
