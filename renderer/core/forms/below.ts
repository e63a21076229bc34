import { computed, type ComputedRef, inject, type InjectionKey, onScopeDispose, provide, shallowReactive } from 'vue'

type Flag = () => boolean

/**
 * What components tell all that hold them, however deep below they lie. Gives the function that the holder calls to know
 * whether any of them raises the flag, and the one with which they do.
 */
export function flagBelow(name: string): [useBelow: () => ComputedRef<boolean>, raise: (flag: Flag) => void] {
  const key: InjectionKey<Set<Flag>> = Symbol(name)

  function useBelow() {
    const flags = shallowReactive(new Set<Flag>())
    const raised = computed(() => [...flags].some((flag) => flag()))
    raise(() => raised.value)
    provide(key, flags)
    return raised
  }
  function raise(flag: Flag) {
    const flags = inject(key, undefined)
    flags?.add(flag)
    onScopeDispose(() => flags?.delete(flag))
  }
  return [useBelow, raise]
}
