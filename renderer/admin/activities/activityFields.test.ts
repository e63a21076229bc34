// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { fieldsOf, hasContent, toActivity } from './activityFields'

test('an activity comes out of its form as it went in, with whole times and each tag once', () => {
  const stored = {
    coverUrl: 'a.png',
    title: '公开课',
    campaignTag: '软装, 亲子 ,,软装',
    campaignStartTime: '2027-01-02 10:00',
    campaignEndTime: '2027-01-02 12:00:30',
    signupStartTime: '2026-12-20 09:00',
    signupEndTime: '2027-01-01 18:00',
    province: '广东省',
    city: '东莞市',
    district: '',
    address: '松山湖 1 号',
    introduction: '<p>来吧</p>',
  }
  expect(toActivity(fieldsOf(stored))).toEqual({
    ...stored,
    campaignTag: '软装,亲子',
    campaignStartTime: '2027-01-02 10:00:00',
    signupStartTime: '2026-12-20 09:00:00',
    signupEndTime: '2027-01-01 18:00:00',
  })
})

test.each([
  ['<p>来吧</p>', true],
  ['<p><img src="a.png"></p>', true],
  ['<video src="a.mp4"></video>', true],
  ['<p><br></p><p>&nbsp; </p>', false],
  ['', false],
])('%j says something: %s', (html, says) => expect(hasContent(html)).toBe(says))
