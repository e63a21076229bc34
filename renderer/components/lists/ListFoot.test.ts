// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import type { InfiniteList } from '@/core/lists/useInfiniteList'
import ListFoot from './ListFoot.vue'

// An observer may deliver several changes in one call. The last one tells the present state, so
// false then true asks for more once, and true then false not at all.
test.each([
  ['came into sight', [false, true], 1],
  ['went out of sight again', [true, false], 0],
])('a busy page hears at once that the end of a list %s', (_, inSight, asked) => {
  // A placeholder until the component creates its observer, which is why the stub must be in place
  // before the mount.
  let hear = (_changes: { isIntersecting: boolean }[]) => {}
  class Observer {
    constructor(callback: typeof hear) {
      hear = callback
    }
    observe() {}
    disconnect() {}
  }
  vi.stubGlobal('IntersectionObserver', Observer)
  const more = vi.fn()
  const foot = mount(ListFoot, { props: { list: { rows: [1], more } as unknown as InfiniteList<unknown> } })
  hear(inSight.map((isIntersecting) => ({ isIntersecting })))
  expect(more).toHaveBeenCalledTimes(asked)
  foot.unmount()
})
