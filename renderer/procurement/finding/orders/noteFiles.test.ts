/*
 * Checks which files a note accepts, with the text of the first check that refuses one, and how a
 * record's stored addresses become pictures and films.
 */
import { expect, test } from 'vitest'
import { mediaOf, noteChecks } from './noteFiles'

const megabyte = 1024 * 1024
function file(name: string, type: string, size = 1) {
  const made = new File([], name, { type })
  // Sets the size without filling megabytes of memory.
  Object.defineProperty(made, 'size', { value: size })
  return made
}
/**
 * Exactly at the limit, with an ending in capitals: both have to pass.
 */
const picture = file('a.JPG', 'image/jpeg', 5 * megabyte)
const film = file('a.mov', 'video/quicktime', 50 * megabyte)

test.each<[string, File, File[], string | undefined]>([
  ['the largest picture', picture, [], undefined],
  ['a larger one', file('a.png', 'image/png', 5 * megabyte + 1), [], '图片大小不能超过 5MB!'],
  ['another kind of picture', file('a.gif', 'image/gif'), [], '仅支持 jpg、png、jpeg、mp4、mov 格式'],
  ['a document', file('a.pdf', 'application/pdf'), [], '只能上传图片或视频'],
  ['the sixth picture', picture, Array<File>(5).fill(picture), undefined],
  ['the seventh', picture, Array<File>(6).fill(picture), '最多只能上传6张图片'],
  ['a picture beside a film', picture, [film], '已有视频，不能上传图片'],
  ['the largest film', film, [], undefined],
  ['a film beside a picture', film, [picture], '已有图片，不能上传视频'],
  ['a second film', film, [film], '最多只能上传1个视频'],
])('what a note takes: %s', (_, chosen, attached, refusal) => {
  const checks = noteChecks(attached.map((file) => ({ url: '', file })))
  // The order of the checks decides the text: a document fails the first and the second one, and
  // the first is told.
  expect(checks.find(({ holds }) => !holds(chosen, 0))?.text).toBe(refusal)
})

// Images may be a JSON list or joined by commas; `videoUrl` comes last.
test.each([
  ['["a.png","b.MP4"]', '', ['a.png', 'b.MP4'], [false, true]],
  ['a.png,b.png', 'c.mov', ['a.png', 'b.png', 'c.mov'], [false, false, true]],
  ['', undefined, [], []],
])('what a record shows of %j and %j', (images, videoUrl, urls, films) => {
  const media = mediaOf({ images, videoUrl })
  expect(media.map(({ url }) => url)).toEqual(urls)
  expect(media.map(({ film }) => film)).toEqual(films)
})
