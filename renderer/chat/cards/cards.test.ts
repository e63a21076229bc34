/*
 * Checks how chat messages become cards: the wording of group notices, the choice of component by
 * type and content, and the reading of a card's `extra`. The components are told apart by their
 * `name`.
 */
import { expect, test } from 'vitest'
import type { ChatMessage } from '#contract/records/chat'
import { cardOf } from './cardOf'
import { noticeText } from './groupNotice'
import { extraOf } from './specialCard'

// Quit names only the first member, while Kicked joins all of them. Rename is an operation without
// wording and has no `data` either, which must not throw.
test.each([
  [{ operation: 'Create', data: { operatorNickname: '书瑶' } }, '书瑶创建了群聊'],
  [{ operation: 'Add', data: { targetUserDisplayNames: ['甲'] } }, '甲加入了群聊'],
  [{ operation: 'Kicked', data: { targetUserDisplayNames: ['甲', '乙', '丙'] } }, '甲、乙、丙被移除群聊'],
  [{ operation: 'Quit', data: { targetUserDisplayNames: ['甲', '乙'] } }, '"甲" 退出群聊'],
  [{ operation: 'Rename' }, ''],
])('the notice %o reads "%s"', (notice, text) => expect(noticeText(notice)).toBe(text))

// The word `project` in `extra` isn't enough: with a plain string as content the message remains a
// text.
test.each([
  ['RC:TxtMsg', { content: '您好' }, 'wordMsg'],
  ['RC:TxtMsg', { content: { type: 'project' }, extra: 'project' }, 'projectMsg'],
  ['RC:TxtMsg', { content: '不是项目', extra: 'project' }, 'wordMsg'],
  ['RC:ImgTextMsg', { content: 'good' }, 'goodMsg'],
  ['RC:ImgTextMsg', { content: 'order' }, 'orderMsg'],
  ['RC:ImgTextMsg', { content: 'else' }, undefined],
  ['RC:GrpNtf', {}, undefined],
])('%s with %o is drawn by %s', (messageType, content, name) => {
  expect(cardOf({ messageType, content } as ChatMessage)?.name).toBe(name)
})

test('what a card is about can be unreadable', () => {
  expect(extraOf({ extra: '{"productId":7}' })).toEqual({ productId: 7 })
  // `{` and `undefined` make the parser throw; `null` parses well and is caught by the check for
  // an object.
  for (const extra of ['{', 'null', undefined]) expect(extraOf({ extra })).toEqual({})
})
