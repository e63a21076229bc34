import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { bus } from './bus'

test('listeners hear an event until they stop, once, or as long as their component lives', () => {
  const always = vi.fn()
  const once = vi.fn()
  const mounted = vi.fn()
  const stop = bus.on('openGroupChat', always)
  bus.once('openGroupChat', once)
  const component = effectScope()
  component.run(() => bus.on('openGroupChat', mounted))

  bus.emit('openGroupChat', 1)
  component.stop()
  bus.emit('openGroupChat', 2)
  stop()
  bus.emit('openGroupChat', 3)

  expect(always.mock.calls).toEqual([[1], [2]])
  expect(once.mock.calls).toEqual([[1]])
  expect(mounted.mock.calls).toEqual([[1]])
})
