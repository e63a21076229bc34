// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { localPictures } from './pastedPictures'

const picture = (kind: string, digits: string) =>
  `{\\*\\shppict{\\pict{\\*\\picprop{\\sp{\\sn a}{\\sv 1}}}\\picw9\\${kind}blip\\bliptag-1{\\*\\blipuid 0a}\r\n${digits}}}{\\nonshppict{\\pict\\wmetafile8 ff}}`

test('pictures of an office text are found in its other form, or known to be missing', async () => {
  const text = document.createElement('div')
  text.innerHTML = '<img src="file:///C:/1.png"><img src="https://x/2.png"><img src="file:///C:/3.jpg">'
  const rtf = `{\\rtf1 ${picture('png', '01\r\n02')} 客厅 ${picture('jpeg', '03')}}`
  const found = async (rtf: string) =>
    Promise.all(
      (await localPictures(text, rtf)).map(async ({ element, file }) => [
        element.src,
        file && [file.type, ...new Uint8Array(await file.arrayBuffer())],
      ]),
    )
  expect(await found(rtf)).toEqual([
    ['file:///C:/1.png', ['image/png', 1, 2]],
    ['file:///C:/3.jpg', ['image/jpeg', 3]],
  ])
  // With other numbers, nobody knows which is which.
  expect(await found(picture('png', '01'))).toEqual([
    ['file:///C:/1.png', undefined],
    ['file:///C:/3.jpg', undefined],
  ])
})
