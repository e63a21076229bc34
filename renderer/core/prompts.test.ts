// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { isTold } from './failing'
import { ask, tellFailure, toast } from './prompts'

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

test.each<[string, failure: [string, boolean], ofCaller: string[], told: string[]]>([
  ['the service gave a reason', ['库存不足', true], ['保存失败'], ['库存不足']],
  ['nothing came back', ['网络连接失败', false], ['接口异常'], ['接口异常']],
  ['its caller says nothing', ['请求超时', false], [], ['请求超时']],
])('a failed call is told once: %s', async (_, failure, ofCaller, told) => {
  const texts = () => [...document.querySelectorAll('.el-message')].map(({ textContent }) => textContent)
  const before = texts().length
  tellFailure(...failure)
  await Promise.resolve()
  if (!isTold()) for (const text of ofCaller) toast('error', text)
  await new Promise((done) => setTimeout(done, 5))
  const next = `之后 ${told[0]}`
  toast('error', next)
  expect(texts().slice(before)).toEqual([...told, next])
})
