/*
 * Keeps the search history in a ref and in storage, always replacing both with the same new list.
 */
import { ref } from 'vue'
import { storage } from '@/core/storage'

const most = 15

/** What the user has searched for, newest first. */
export function useSearchHistory() {
  const words = ref(storage.record('search-history') ?? [])
  function keep(next: string[]) {
    words.value = next
    storage.setRecord('search-history', next)
  }
  return {
    words,
    // A known word moves to the front; an empty one changes nothing.
    add: (word: string) => word && keep([word, ...words.value.filter((known) => known !== word)].slice(0, most)),
    clear: () => keep([]),
  }
}
