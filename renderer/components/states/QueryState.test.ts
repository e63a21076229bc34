// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { h } from 'vue'
import { expect, test, vi } from 'vitest'
import { makeStale, useAnswer } from '@/core/answers'
import { refusalOf } from '@/core/response'
import QueryState from './QueryState.vue'

test('what somebody has deleted meanwhile says so where it is shown', async () => {
  const read = vi.fn(async () => ({ code: 200, data: '云栖里' }))
  const setup = () => {
    const query = useAnswer(read)
    return () => h('main', h(QueryState<string>, { query }, { default: ({ data }: { data: string }) => data }))
  }
  const page = mount({ setup })
  await vi.waitFor(() => expect(page.text()).toBe('云栖里'))
  read.mockRejectedValueOnce(refusalOf({ message: '项目不存在' }))
  await makeStale(read)
  await vi.waitFor(() => expect(page.text()).toMatch(/^项目不存在，.*云栖里$/s))
  await page.get('button').trigger('click')
  await vi.waitFor(() => expect(page.text()).toBe('云栖里'))
  page.unmount()
})
