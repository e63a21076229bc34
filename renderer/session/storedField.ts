import { computed, shallowRef } from 'vue'
import { storage, type StoredRecords } from '@/core/storage'

/** A field of a store that outlives a restart and is shared with the other windows; `undefined` forgets it. */
export function storedField<K extends keyof StoredRecords>(key: K) {
  const value = shallowRef(storage.record(key))
  return computed({
    get: () => value.value,
    set: (next) => {
      value.value = next
      if (next) storage.setRecord(key, next)
      else storage.remove(key)
    },
  })
}
