/**
 * Office programs put a text's pictures on the clipboard as addresses on the writer's disk, which no page can read. The
 * same text as RTF holds the pictures themselves, in the same order.
 */
interface PastedPicture {
  element: HTMLImageElement
  /** Nothing when the clipboard doesn't have it in a form that can be shown. */
  file?: File
}

/** The pictures of a pasted text that only this computer has. */
export async function localPictures(text: ParentNode, rtf: string): Promise<PastedPicture[]> {
  const pictures = [...text.querySelectorAll('img')].filter(({ src }) => !/^https?:/.test(src))
  const onDisk = pictures.filter(({ src }) => !src.startsWith('data:'))
  const inRtf = picturesOf(rtf)
  return Promise.all(
    pictures.map(async (element) => {
      if (element.src.startsWith('data:')) {
        const content = await (await fetch(element.src)).blob()
        return { element, file: pictureFile(content, content.type) }
      }
      return { element, file: inRtf.length === onDisk.length ? inRtf[onDisk.indexOf(element)] : undefined }
    }),
  )
}

function picturesOf(rtf: string) {
  // Kind, further settings, a group with the picture's number, then its bytes.
  const pictures = rtf.matchAll(/\\(png|jpeg)blip(?:\\[a-z]+-?\d*)*\s*(?:{[^{}]*}\s*)?([\da-f\s]+)}/g)
  return [...pictures].map(([, kind = '', digits = '']) => {
    const bytes = Uint8Array.from(digits.replace(/\s/g, '').match(/../g) ?? [], (byte) => parseInt(byte, 16))
    return pictureFile(bytes, `image/${kind}`)
  })
}

const pictureFile = (content: BlobPart, type: string) =>
  new File([content], type.replace('image/', 'picture.'), { type })
