// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { ask } from './prompts'

test.each([
  [{}, '确定', true],
  [{ deletes: true }, '取消', false],
])('a hurried Enter answers a question (%o) with "%s"', async (options, begins, answer) => {
  const answered = ask('确定删除吗？', options)
  await vi.waitFor(() => expect(document.activeElement?.textContent).toContain(begins))
  await new Promise((done) => setTimeout(done, 50))
  ;(document.activeElement as HTMLElement).click()
  expect(await answered).toBe(answer)
})
