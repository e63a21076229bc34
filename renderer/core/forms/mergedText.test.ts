/*
 * Checks the merge of two versions of a text against the one both started from, first by chosen
 * cases, then by trying out small texts in bulk.
 */
import { expect, test } from 'vitest'
import { mergedText } from './mergedText'

// Where both add at the same place, the lines of `theirs` come first. In "一|二" with "一" and "一|乙",
// neither side has kept 二, so it goes, and 乙 stays as an added line.
test.each<[string, before: string, mine: string, theirs: string, merged: string]>([
  ['both write the first line', '', '甲', '乙', '乙|甲'],
  ['both add a line at the end', '一|二', '一|二|甲', '一|二|乙', '一|二|乙|甲'],
  ['both add the same line', '一', '一|甲', '一|甲', '一|甲'],
  ['both add lines, one of them the same', '一', '一|甲|丙', '一|甲|乙', '一|甲|乙|丙'],
  ['both change the same line', '一|二|三', '一|甲|三', '一|乙|三', '一|乙|甲|三'],
  ['both change it alike', '一|二', '一|甲', '一|甲', '一|甲'],
  ['each changes another line', '一|二', '甲|二', '一|乙', '甲|乙'],
  ['one takes a line away, the other changes the next', '一|二|三', '二|三', '一|乙|三', '乙|三'],
  ['one takes away what the other changes', '一|二', '一', '一|乙', '一|乙'],
  ['one empties the text, the other adds to it', '一|二', '', '一|二|乙', '乙'],
  ['one only adds, the other takes all away', '一', '一|甲', '', '甲'],
  ['one turns the lines round', '一|二', '二|一', '一|二|乙', '二|一|乙'],
  ['nobody else has changed it', '一||二', '一||二|甲', '一||二', '一||二|甲'],
  ['only others have changed it', '一|一|二', '一|一|二', '一|二', '一|二'],
])('%s', (_, ...texts) => {
  // A bar in the table stands for a line break.
  const [before, mine, theirs, merged] = texts.map((text) => text.replaceAll('|', '\n'))
  expect(mergedText(before!, mine!, theirs!)).toBe(merged)
})

test('what only one has changed is as they have left it', () => {
  // Each round puts one more line behind the texts so far: 1, 4, 13, 40, then 121 texts, which are
  // all those of up to four lines out of three.
  const texts = [0, 1, 2, 3].reduce<string[]>(
    (all) => ['', ...all.flatMap((text) => ['一', '二', '三'].map((line) => (text ? `${text}\n${line}` : line)))],
    [''],
  )
  // Repeated lines are among these pairs, where it is ambiguous which one was kept. The result
  // must be exact all the same.
  for (const before of texts)
    for (const after of texts)
      expect([mergedText(before, after, before), mergedText(before, before, after)]).toEqual([after, after])
})
