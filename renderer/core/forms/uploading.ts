import { inject, type InjectionKey, provide, type Ref, ref } from 'vue'

const key: InjectionKey<Ref<number>> = Symbol('uploads')

/** Called by a form: how many uploads run in the fields below it. */
export function countUploads() {
  const running = ref(0)
  provide(key, running)
  return running
}

/** Called by a field: what it gives has the form wait for an upload. */
export function useFormWait() {
  const running = inject(key, ref(0))
  return async <T>(upload: Promise<T>) => {
    running.value++
    try {
      return await upload
    } finally {
      running.value--
    }
  }
}
