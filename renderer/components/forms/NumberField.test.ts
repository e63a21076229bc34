// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { ElInput } from 'element-plus'
import { expect, test } from 'vitest'
import NumberField from './NumberField.vue'

test('half a number stays when the record is read anew, and counts once it is whole', async () => {
  const changes: unknown[] = []
  const store = (modelValue?: string | number | null) => field.setProps({ modelValue })
  const field = mount(NumberField, {
    props: { modelValue: 4, 'onUpdate:modelValue': store, onChange: (value) => changes.push(value) },
    global: { components: { ElInput } },
  })
  const input = field.get('input')
  await input.setValue('41')
  await store(4)
  expect(input.element.value).toBe('41')
  await input.trigger('blur')
  expect([field.props('modelValue'), changes]).toEqual(['41', [41]])

  // A colleague has stored another number: the former one is a change now.
  await input.setValue('4')
  await store(30)
  await input.setValue('41')
  await input.trigger('blur')
  expect([field.props('modelValue'), changes]).toEqual(['41', [41, 41]])
})
