// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import TabRow from './TabRow.vue'

test('the Tab key leads to the chosen tab, arrows to the others, and whoever leaves comes back to the chosen one', async () => {
  const tabs = ['a', 'b', 'c', 'd'].map((value) => ({ value, label: value }))
  // Only an element inside the document can take the focus.
  const row = mount(TabRow, { props: { tabs, tab: 'b' }, attachTo: document.body })
  const stops = () =>
    row.findAll('button').flatMap(({ element }) => (element.tabIndex === 0 ? element.textContent : []))
  // The listener sits on the box around the buttons, so the key press has to bubble.
  const press = (key: string) =>
    document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
  expect(stops()).toEqual(['b'])

  row.findAll('button')[1]!.element.focus()
  // From b at place 1 the third step right stays at d, as places are held between 0 and 3; Home
  // and End go beyond either end and are held too.
  const ways = ['ArrowRight', 'ArrowRight', 'ArrowRight', 'ArrowLeft', 'Home', 'End'].map((key) => {
    press(key)
    return document.activeElement!.textContent
  })
  expect(ways).toEqual(['c', 'd', 'd', 'c', 'a', 'd'])
  expect(stops()).toEqual(['d'])

  ;(document.activeElement as HTMLElement).blur()
  expect(stops()).toEqual(['b'])
  await row.setProps({ tab: 'c', tabs: tabs.slice(1) })
  // The row settles anew in a MutationObserver, whose callback runs as a microtask.
  await nextTick()
  expect(stops()).toEqual(['c'])
})
