// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { cleanHtml } from './cleanHtml'

// The results are compared as exact strings, so the order of attributes counts: `controls` comes
// last for the sound because the hook adds it after `src`.
test.each([
  ['a script', '<p>正文<script>steal()</script></p>', '<p>正文</p>'],
  ['an event handler', '<img src="a.png" onerror="steal()">', '<img src="a.png">'],
  ['a form', '<form action="//x"><input name="pwd">密码</form>', '密码'],
  [
    'an address that runs',
    '<a href="javascript:steal()">看</a>',
    '<a target="_blank" rel="noopener noreferrer">看</a>',
  ],
  ['a foreign page', '<iframe src="//x"></iframe>后', '后'],
  ['a start without a click', '<audio autoplay="" src="a.mp3"></audio>', '<audio src="a.mp3" controls=""></audio>'],
])('%s is taken out of HTML', (_, html, clean) => expect(cleanHtml(html)).toBe(clean))

// Only `//x` is replaced in the expected text, so the slashes between blanks in the last row must
// stay as they are.
test.each([
  '<img src="//x/a.png" srcset="//x/a.png 1x,//x/b.png 2x">',
  '<video src="//x/a.mp4" poster="//x/a.png" controls=""></video>',
  `<p style="background: url('//x/a.png')">沙发 // 茶几</p>`,
])('addresses without a scheme get one in %s', (html) =>
  expect(cleanHtml(html)).toBe(html.replaceAll('//x', 'https://x')),
)

// Each `//` here must survive: after `http:`, after the `=` within a query, and at the start of
// the base64 data. `controls` is already there, so setting it again changes nothing.
test('text, pictures and videos stay as they were written', () => {
  const html =
    '<p style="color: red">沙发</p><video controls="" poster="a.png" src="http://x/a.mp4?b=//c" width="50%"></video><audio controls="" src="data:audio/mpeg;base64,//uQxAAA"></audio>'
  expect(cleanHtml(html)).toBe(html)
})
