import { computed, inject, type InjectionKey, onScopeDispose, provide, shallowReactive } from 'vue'

type Busy = () => boolean
const key: InjectionKey<Set<Busy>> = Symbol('uploading fields')

/** Called by a form: whether a field below it is still uploading. */
export function useUploadsBelow() {
  const fields = shallowReactive(new Set<Busy>())
  provide(key, fields)
  return computed(() => [...fields].some((busy) => busy()))
}

/** Called by a field that uploads: the form above it saves nothing while it is busy. */
export function haveFormWait(busy: Busy) {
  const fields = inject(key, undefined)
  fields?.add(busy)
  onScopeDispose(() => fields?.delete(busy))
}
