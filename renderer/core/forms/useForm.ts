import type { FormInstance, FormRules } from 'element-plus'
import { computed, proxyRefs, reactive, ref, shallowRef, toRaw } from 'vue'
import { copyOf } from '@/core/copyOf'
import { ask, toast } from '@/core/prompts'
import type { ApiResponse } from '@/core/request'
import { type Act, act } from './act'
import { useUploadsBelow } from './uploading'

export interface FormOptions<Fields extends object, Reply> extends Pick<Act, 'done' | 'failed' | 'stale'> {
  /** The fields and their values at first. */
  fields: Fields
  rules?: FormRules<Fields>
  /** Reads the record that is to be changed. Nothing can be saved before it is there. */
  load?: () => Promise<Partial<Fields>>
  save: (fields: Fields) => Promise<ApiResponse<Reply> | undefined>
}

/** A form: what it holds, its checks, the running save, and whether anything is not saved yet. `FormFrame` draws it. */
export function useForm<Fields extends object, Reply>(options: FormOptions<Fields, Reply>) {
  const fields = reactive(copyOf(options.fields)) as Fields
  const stored = ref('')
  const state = ref<'loading' | 'failed' | 'ready' | 'saving'>('ready')
  const uploads = useUploadsBelow()
  const kit = shallowRef<FormInstance>()
  const changed = computed(() => JSON.stringify(fields) !== stored.value)

  /** Puts stored values into the form; without any, those it began with. */
  function fill(values: Partial<Fields> = options.fields) {
    Object.assign(fields, copyOf(values))
    takeAsStored()
  }
  const takeAsStored = () => void (stored.value = JSON.stringify(fields))

  async function load() {
    if (!options.load) return
    state.value = 'loading'
    try {
      fill(await options.load())
      state.value = 'ready'
    } catch {
      state.value = 'failed'
    }
  }

  /**
   * Checks the fields and saves them, or does something else with them. Gives the service's answer when it took them.
   */
  async function submit(instead: Partial<Pick<FormOptions<Fields, Reply>, 'save' | 'done' | 'failed'>> = {}) {
    const { save, ...texts } = { ...options, ...instead }
    if (state.value !== 'ready') return undefined
    if (uploads.value) return toast('warning', '文件还在上传，请稍后再保存')
    if (kit.value && !(await kit.value.validate().catch(() => false))) return undefined
    state.value = 'saving'
    const answer = await act(() => save(toRaw(fields)), texts)
    state.value = 'ready'
    if (answer) takeAsStored()
    return answer
  }

  /** Closes a frame or leaves a page, after a question when something would be lost. */
  async function leave(close: () => void) {
    const asking = { type: 'info', confirmButtonText: '确认', closeOnClickModal: false } as const
    if (!changed.value || (await ask('确认放弃填写的内容吗?', asking))) close()
  }

  fill()
  void load()
  return proxyRefs({ fields, rules: options.rules, kit, state, changed, fill, load, submit, leave })
}
