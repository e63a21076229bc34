import type { FormInstance, FormRules } from 'element-plus'
import { computed, proxyRefs, reactive, ref, shallowRef, toRaw } from 'vue'
import { copyOf } from '@/core/values/copyOf'
import { makeStale } from '@/core/answers'
import { inquire } from '@/core/inquiry'
import { toast } from '@/core/prompts'
import { type ApiResponse, reasonOf, refusalOf } from '@/core/response'
import { type Act, act } from './act'
import { type Changes, changesOf } from './merging'
import { mayDiscard, tellSaving, tellUnsaved } from './unsaved'
import { useUnreadableBelow } from './unreadable'
import { dropFailed, useUploadsBelow } from './uploading'

interface FormOptions<Fields extends object, Reply> extends Pick<Act, 'ask' | 'asking' | 'done' | 'failed' | 'stale'> {
  /** The fields and their values at first. */
  fields: Fields
  rules?: FormRules<Fields>
  /** Plain texts of several lines, and how long each may be: what others have written in them meanwhile stays. */
  texts?: Partial<Record<keyof Fields, number>>
  /** Reads the record that is to be changed. Nothing can be saved before it is there. */
  load?: () => Promise<Partial<Fields>>
  /** Makes, sends and pays nothing: after a lost answer it saves again without a question. */
  repeatable?: boolean
  /**
   * Others may have changed the same record since it was read. Where the services take it whole, the changes are laid
   * onto the record as it is now:
   *
   *     save: async (_, changes) => saveFlat(changes.onto(await found(readFlat(id))))
   *
   * By that the form knows that it is `repeatable`.
   */
  save: (fields: Fields, changes: Changes<Fields>) => Promise<ApiResponse<Reply> | undefined>
}

/** What a form knows of its record beside what was typed: it can wait elsewhere with that. */
export interface Known<Fields> {
  stored: Partial<Fields>
  unheard: Partial<Fields>[]
  attempt: NonNullable<Act['attempt']>
}

/** A form: what it holds, its checks, the running save, and whether anything is not saved yet. `FormFrame` draws it. */
export function useForm<Fields extends object, Reply>(options: FormOptions<Fields, Reply>) {
  const fields = reactive(copyOf(options.fields)) as Fields
  /** The record as it was read, or saved last. */
  const stored = shallowRef(copyOf(options.fields))
  const state = ref<'loading' | 'failed' | 'ready' | 'saving'>('ready')
  /** Why the record could not be loaded, if the service said so. */
  const failure = ref<string>()
  /** Counts the records that were asked for or put in: what is under way for an earlier one comes too late. */
  const recordNumber = ref(0)
  const actions = ref(0)
  let attempt: Known<Fields>['attempt'] = {}
  /** What was sent since the last save that was answered. */
  const unheard = shallowRef<Partial<Fields>[]>([])
  const uploads = useUploadsBelow(() => recordNumber.value)
  const unreadable = useUnreadableBelow()
  const { texts: longest = {} } = options
  const texts = Object.keys(longest) as (keyof Fields)[]
  const typed = (mine: Fields) => changesOf(stored.value, mine, { texts, unheard: unheard.value })
  const kit = shallowRef<FormInstance>()
  /** What the services may hold by now. */
  const held = computed(() => [stored.value, ...unheard.value].map((record) => JSON.stringify(record)))
  /** What is being uploaded would be lost, too. */
  const changed = computed(() => uploads.value || held.value.some((record) => record !== JSON.stringify(fields)))
  tellUnsaved(() => changed.value)
  tellSaving(
    () => state.value === 'saving',
    () => void makeStale(...(options.stale ?? [])),
  )

  /** Puts a record into the form, and nothing stays of the one before; without values, a blank one. */
  function fill(values: Partial<Fields> = {}) {
    recordNumber.value++
    attempt = {}
    unheard.value = []
    const next = copyOf({ ...options.fields, ...values })
    for (const name of Object.keys(fields)) if (!(name in next)) delete fields[name as keyof Fields]
    Object.assign(fields, next)
    stored.value = copyOf(toRaw(fields))
    state.value = 'ready'
    // The kit's fields check whatever comes into them. What is missing in a record is no complaint yet.
    setTimeout(() => kit.value?.clearValidate())
  }

  const known = (): Known<Fields> => ({ stored: stored.value, unheard: unheard.value, attempt })

  /** Takes up a form that has waited. One that was left by an earlier version of the program knows nothing. */
  function resume(read: Partial<Known<Fields>>, mine: Partial<Fields>) {
    fill(read.stored)
    Object.assign(fields, mine)
    unheard.value = read.unheard ?? []
    attempt = read.attempt ?? {}
  }

  async function load() {
    if (!options.load) return
    const asked = ++recordNumber.value
    state.value = 'loading'
    try {
      const values = await inquire(options.load)
      if (asked === recordNumber.value) fill(values)
    } catch (error) {
      if (asked !== recordNumber.value) return
      failure.value = reasonOf(error)
      state.value = 'failed'
    }
  }

  /** Takes up the record as it has become: what was typed is laid over it. */
  function renew(latest: Partial<Fields>) {
    const changes = typed(copyOf(toRaw(fields)))
    unheard.value = []
    stored.value = copyOf({ ...options.fields, ...latest })
    Object.assign(fields, copyOf(changes.onto(stored.value)))
  }

  /** Reads the record anew, since something else has changed it. */
  async function refresh() {
    const asked = recordNumber.value
    const latest = options.load && (await inquire(options.load).catch(() => undefined))
    if (latest && asked === recordNumber.value) renew(latest)
  }

  /**
   * Checks the fields and saves them, or does something else with them. Gives the service's answer when it took them.
   */
  async function submit(instead: Partial<Pick<FormOptions<Fields, Reply>, 'save' | 'done' | 'failed'>> = {}) {
    const { save, stale = [], ...told } = { ...options, ...instead }
    if (state.value !== 'ready') return undefined
    if (uploads.value) return toast('warning', '还有内容未传输完成，请稍后再保存')
    if (unreadable.value) return toast('warning', '标红处填写的不是有效数字，请重新填写')
    dropFailed(fields)
    if (kit.value && !(await kit.value.validate().catch(() => false))) return undefined
    // Pressed twice while the fields were checked.
    if (state.value !== 'ready') return undefined
    const saved = recordNumber.value
    const sent = copyOf(toRaw(fields))
    state.value = 'saving'
    const changes = typed(sent)
    let { repeatable } = options
    let isTooLong = false
    const onto: typeof changes.onto = (latest) => {
      repeatable = true
      const whole = changes.onto(latest)
      for (const [name, most] of Object.entries<number | undefined>(longest)) {
        isTooLong = name in changes.fields && String(whole[name as keyof typeof whole]).length > most!
        if (isTooLong) throw refusalOf({ message: `与他人的修改合并后超过${most!}字，请删减后再保存` })
      }
      return whole
    }
    const answer = await act(() => save(sent, { ...changes, onto }), { ...told, attempt })
    if (attempt.mayBeDone) unheard.value = [...unheard.value, sent]
    if (repeatable) attempt = {}
    // The dialog needn't stay until the lists behind it are drawn anew.
    void makeStale(...stale)
    if (saved !== recordNumber.value) return answer
    state.value = 'ready'
    if (answer) [stored.value, unheard.value] = [sent, []]
    // The user needs to see what others have written.
    if (isTooLong) await refresh()
    return answer
  }

  /** Does something else with the record. What would be typed meanwhile would be lost: the form rests. */
  async function during<T>(action: () => Promise<T>) {
    actions.value++
    try {
      return await action()
    } finally {
      actions.value--
    }
  }

  /** Leaves a page, after a question when something would be lost. Frames ask by themselves. */
  async function leave(close: () => unknown) {
    if (!changed.value || (await mayDiscard(() => changed.value))) await close()
  }

  fill()
  void load()
  return proxyRefs({
    fields,
    stored,
    rules: options.rules,
    kit,
    state,
    failure,
    changed,
    /** Files are on their way: nothing can be saved until they have arrived. */
    uploading: uploads,
    fill,
    known,
    resume,
    load,
    renew,
    refresh,
    submit,
    during,
    /** Nothing can be typed or added: the record is on its way, or something is being done with it. */
    resting: computed(() => state.value !== 'ready' || actions.value > 0),
    leave,
  })
}
