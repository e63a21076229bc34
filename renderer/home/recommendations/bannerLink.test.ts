/*
 * Checks what `bannerLink` reads from a link: values are percent-decoded, a missing one becomes an
 * empty string, and whatever follows a second equals sign is dropped.
 */
import { expect, test } from 'vitest'
import { bannerLink } from './bannerLink'

test.each([
  ['/chat/goodsDetail?skuId=1&goodsId=2', 'goodsDetail', { skuId: '1', goodsId: '2' }],
  [
    'https://lanxu.example/#/chat/help?cid=1500&title=%E5%85%A5%E9%97%A8&from',
    'help',
    { cid: '1500', title: '入门', from: '' },
  ],
  ['/chat/library?filter=a=b', 'library', { filter: 'a' }],
  ['/chat/library', 'library', {}],
])('the banner link %s', (link, name, params) => {
  expect(bannerLink(link)).toEqual({ name, params })
})

test('a banner may lead nowhere', () => expect(bannerLink('https://lanxu.example/')).toBeUndefined())
