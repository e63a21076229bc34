// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import ActivityPeriod from './ActivityPeriod.vue'

test('a new period ends with its last day, and other days keep the hours that were chosen', async () => {
  vi.useFakeTimers({ now: new Date(2027, 0, 1), toFake: ['Date'] })
  const period = mount(ActivityPeriod, {
    props: { modelValue: null, 'onUpdate:modelValue': (modelValue) => period.setProps({ modelValue }) },
    attachTo: document.body,
  })
  await period.find('input').trigger('mousedown')
  await period.find('input').trigger('focus')
  await vi.waitFor(() => expect(document.querySelector('td.available')).not.toBeNull())
  async function choose(...days: string[]) {
    for (const day of days) {
      const cells = [...document.querySelectorAll<HTMLElement>('.is-left td.available')]
      cells.find(({ textContent }) => textContent.trim() === day)!.click()
      await nextTick()
    }
    return period.props('modelValue')
  }
  expect(await choose('3', '6')).toEqual(['2027-01-03 00:00:00', '2027-01-06 23:59:00'])
  await period.setProps({ modelValue: ['2027-01-03 09:30:00', '2027-01-06 18:00:00'] })
  expect(await choose('8', '9')).toEqual(['2027-01-08 09:30:00', '2027-01-09 18:00:00'])
  period.unmount()
})
