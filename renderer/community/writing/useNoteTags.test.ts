// @vitest-environment jsdom
import { ref } from 'vue'
import { expect, test, vi } from 'vitest'
import { useAnswer } from '@/core/answers'
import { useNoteTags } from './useNoteTags'

vi.mock('@/core/answers')

test('a group of tags is offered once, and not at all without tags, also when services leave their list out', () => {
  const style = { name: '风格', subTagList: [{ id: 1, name: '奶油风' }] }
  const list = [{ name: '风格' }, { name: '空间', subTagList: [] }, style, { ...style, subTagList: [{ id: 2 }] }]
  vi.mocked(useAnswer).mockReturnValue({ data: ref({ list }) } as never)
  const { groups, ids } = useNoteTags()
  expect(groups.value).toEqual([style])
  expect(ids.value).toEqual([1])
})
