import {
  computed,
  type ComputedRef,
  getCurrentInstance,
  inject,
  type InjectionKey,
  onScopeDispose,
  provide,
  ref,
  shallowReactive,
  watch,
} from 'vue'

type Flag = () => boolean
/** Changes when the holder takes up another record, and when it ends. */
type RecordNumber = () => unknown

interface Holder {
  flags: Set<Flag>
  raised: ComputedRef<boolean>
  record: RecordNumber
}

/**
 * What components tell all that hold them, however deep below they lie. Gives the function that the holder calls to know
 * whether any of them raises the flag, and the one with which they do; that one tells which record they belong to. With
 * the third one, a component knows whether any other below its holder does.
 * A flag that `lasts` stays up after its component has gone, as long as what it stands for goes on.
 */
export function flagBelow(
  name: string,
  { lasts = false } = {},
): [
  useBelow: (record?: RecordNumber) => ComputedRef<boolean>,
  raise: (flag: Flag) => RecordNumber,
  useBeside: () => ComputedRef<boolean> | undefined,
] {
  const key: InjectionKey<Holder> = Symbol(name)
  /** A component is not given what it provides, yet it may raise flags beside those of its children. */
  const own = new WeakMap<object, Holder>()

  function useBelow(record?: RecordNumber) {
    const flags = shallowReactive(new Set<Flag>())
    const raised = computed(() => [...flags].some((flag) => flag()))
    const outer = raise(() => raised.value)
    const over = ref(false)
    onScopeDispose(() => (over.value = true))
    const holder = { flags, raised, record: () => over.value || (record ?? outer)() }
    provide(key, holder)
    own.set(getCurrentInstance()!, holder)
    return raised
  }
  const holderHere = () => own.get(getCurrentInstance() ?? {}) ?? inject(key, undefined)
  function raise(flag: Flag) {
    const holder = holderHere()
    if (!holder) return () => undefined
    const { flags, record } = holder
    flags.add(flag)
    onScopeDispose(() => {
      flags.delete(flag)
      if (!lasts || !flag()) return
      const mine = record()
      const goesOn = () => flag() && record() === mine
      flags.add(goesOn)
      watch(goesOn, () => flags.delete(goesOn), { once: true, flush: 'sync' })
    })
    return record
  }
  return [useBelow, raise, () => holderHere()?.raised]
}
