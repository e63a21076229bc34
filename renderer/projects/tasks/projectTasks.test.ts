// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import type { ProjectTask } from '#contract/records/project'
import { keepMarks, markOf, tasksWith } from './projectTasks'

const line = (Value: string, Type = 'Text') => ({ UserName: '书瑶', Time: '2026-03-01', Type, Value })
const sofa: ProjectTask = {
  Name: '沙发',
  State: 1,
  Detail: [line('<p>量尺寸</p>'), line('https://files/sofa.png', 'Img')],
}
const tasks: ProjectTask[] = [sofa, { Name: '空', State: 0, Detail: [] }, { Name: '无', State: 0 }]

test('a keyword leaves the lines in which it stands, and the tasks themselves as they are', () => {
  expect(tasksWith('', tasks)).toEqual([sofa])
  expect(tasksWith('尺寸', tasks)).toEqual([{ ...sofa, Detail: [sofa.Detail![0]] }])
  expect(tasksWith('sofa', tasks)).toEqual([{ ...sofa, Detail: [sofa.Detail![1]] }])
  expect(tasksWith('Sofa', tasks)).toEqual([])
  expect(sofa.Detail).toHaveLength(2)
})

test('a task is remembered by its name, its state and its lines', () => {
  expect(markOf({ ...sofa, Detail: [line('窗"')] })).toBe(
    '沙发-1-[{"UserName":"书瑶","Time":"2026-03-01","Type":"Text","Value":"窗\\""}]',
  )
})

test('a full machine remembers the tasks that were opened last', () => {
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation((_key, value) => {
    if (value.length > '["3","4"]'.length) throw new DOMException('full', 'QuotaExceededError')
  })
  const kept = keepMarks(['0', '1', '2', '3', '4'])
  expect(kept).toEqual(['3', '4'])
  expect(full).toHaveBeenLastCalledWith('taskClickList', JSON.stringify(kept))
  full.mockRestore()
})
