import { useFormItem } from 'element-plus'
import { watch } from 'vue'

/** Has the form check a field of ours when its value changes, as it does with the kit's fields. */
export function checkOnChange(value: () => unknown) {
  const { formItem } = useFormItem()
  watch(value, () => void formItem?.validate('change').catch(() => {}))
}
