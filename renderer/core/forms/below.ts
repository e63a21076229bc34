import {
  computed,
  type ComputedRef,
  getCurrentInstance,
  inject,
  type InjectionKey,
  onScopeDispose,
  provide,
  shallowReactive,
} from 'vue'

type Flag = () => boolean

/**
 * What components tell all that hold them, however deep below they lie. Gives the function that the holder calls to know
 * whether any of them raises the flag, and the one with which they do.
 */
export function flagBelow(name: string): [useBelow: () => ComputedRef<boolean>, raise: (flag: Flag) => void] {
  const key: InjectionKey<Set<Flag>> = Symbol(name)
  /** A component is not given what it provides, yet it may raise flags beside those of its children. */
  const own = new WeakMap<object, Set<Flag>>()

  function useBelow() {
    const flags = shallowReactive(new Set<Flag>())
    const raised = computed(() => [...flags].some((flag) => flag()))
    raise(() => raised.value)
    provide(key, flags)
    own.set(getCurrentInstance()!, flags)
    return raised
  }
  function raise(flag: Flag) {
    const flags = own.get(getCurrentInstance() ?? {}) ?? inject(key, undefined)
    flags?.add(flag)
    onScopeDispose(() => flags?.delete(flag))
  }
  return [useBelow, raise]
}
