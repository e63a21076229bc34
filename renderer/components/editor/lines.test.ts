// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { toLines } from './lines'

const video = '<video src="a.mp4"></video>'
const picture = '<img src="a.png">'

test.each([
  ['text around a video', `<p>前${video}后</p>`, `<p>前</p>${video}<p>后</p>`],
  ['text outside of any line', `前${video}后`, `<p>前</p>${video}<p>后</p>`],
  [
    'pictures in boxes',
    `<div style="color: red">${picture}<p>说明</p></div>`,
    `<p style="color: red">${picture}</p><p>说明</p>`,
  ],
  ['pictures in links', `<p><a href="//x">${picture}</a></p>`, `<p>${picture}</p>`],
  ['marked words', '<p>一<mark>二</mark>三</p>', '<p>一二三</p>'],
  [
    'lists within lists',
    `<ul><li><p>一</p><p>${picture}</p><ul><li>二</li></ul></li></ul>`,
    `<ul><li>一<br>${picture}</li><ul><li>二</li></ul></ul>`,
  ],
  ['empty lines', '<p>一</p>\n<p><br></p>\n<p>二</p>', '<p>一</p><p><br></p><p>二</p>'],
])('%s get a place where the editor reads them', (_, html, lines) => expect(toLines(html)).toBe(lines))
