// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { ElInput } from 'element-plus'
import { expect, test } from 'vitest'
import NumberField from './NumberField.vue'

test('half a number stays when the record is read anew, and counts once it is whole', async () => {
  const changes: unknown[] = []
  // Refers to `field` before its declaration, which works because it is first called after the
  // mount.
  const store = (modelValue?: string | number | null) => field.setProps({ modelValue })
  const field = mount(NumberField, {
    props: { modelValue: 4, 'onUpdate:modelValue': store, onChange: (value) => changes.push(value) },
    global: { components: { ElInput } },
  })
  const input = field.get('input')
  await input.setValue('41')
  // The record still holds 4 while 41 is being typed; the typed text must win until the field is
  // left.
  await store(4)
  expect(input.element.value).toBe('41')
  await input.trigger('blur')
  // The model keeps the typed string, while `onChange` reports a number.
  expect([field.props('modelValue'), changes]).toEqual(['41', [41]])

  // A colleague has stored another number: the former one is a change now.
  await input.setValue('4')
  await store(30)
  await input.setValue('41')
  await input.trigger('blur')
  // 41 is reported a second time although it equals the last report, because the record held 30 in
  // between.
  expect([field.props('modelValue'), changes]).toEqual(['41', [41, 41]])
})

test('a number that changes while it is selected stays selected', async () => {
  const props = { modelValue: 12 }
  // Focus and selection work only on an element that is in the document, hence `attachTo`.
  const field = mount(NumberField, { props, global: { components: { ElInput } }, attachTo: document.body })
  const { element } = field.get('input')
  element.focus()
  element.select()
  await field.setProps({ modelValue: 11 })
  // Polled, since the selection may settle after the update; 0 to 2 spans both digits of 11.
  await expect.poll(() => [element.value, element.selectionStart, element.selectionEnd]).toEqual(['11', 0, 2])
})
