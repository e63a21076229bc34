import { inject, type InjectionKey, provide, type ShallowRef, shallowRef, watch } from 'vue'

const key = Symbol('back to top') as InjectionKey<ShallowRef<number>>

/** For a page: gives what leads all that scrolls in it back to the top. */
export function provideBackToTop() {
  // A page within a page listens to both.
  const wishes = inject(key, undefined) ?? shallowRef(0)
  provide(key, wishes)
  return () => (wishes.value += 1)
}

/** For a box that scrolls in such a page. */
export function useBackToTop(box: Readonly<ShallowRef<HTMLElement | null>>) {
  const wishes = inject(key, undefined)
  if (wishes) watch(wishes, () => box.value?.scrollTo({ top: 0, behavior: 'smooth' }))
}
