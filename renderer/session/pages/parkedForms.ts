import type { ContactEntry } from '#contract/records/chat'
import { mayDiscard } from '@/core/forms/unsaved'
import { storage } from '@/core/storage'

type Key = 'ruleForm' | 'ruleForm_houses' | 'ruleForm_download'

/** What all these forms have; without an id they are for something new. */
interface Form {
  id?: number | string | null
  assistList?: ContactEntry[]
  /** It stands on a page of its own, not among others. */
  isCircle?: boolean
}

const idOf = ({ id }: Form) => String(id ?? '')
const isSame = (record: Form, form: Form) =>
  idOf(record) === idOf(form) && (record.isCircle ?? form.isCircle) === form.isCircle

/**
 * Forms that wait while their collaborators are picked in the address book. They come back only to the user who left
 * them, and stay parked until they are cleared: the user may return without having picked anybody.
 */
export const parkedForms = {
  park(key: Key, form: Form) {
    storage.setRecord(key, { ...form, parkedBy: storage.text('lxuUid') })
  },

  /** With a record, its own form only: `take('ruleForm_houses', showFlat)`; a new one is `{ isCircle }`. */
  take<F extends Form>(key: Key, record?: Form): F | undefined {
    const { parkedBy, ...form } = storage.record(key) ?? {}
    const isMeant = parkedBy === storage.text('lxuUid') && (!record || isSame(record, form))
    return isMeant ? (form as unknown as F) : undefined
  },

  clear: (key: Key) => storage.remove(key),

  /** Before another record is opened or begun: asks about the form that waits, and removes it after a yes. */
  async giveUp(key: Key, next?: Form) {
    const waiting = this.take(key)
    if (!waiting || (next && idOf(waiting) === idOf(next))) return true
    const given = await mayDiscard()
    if (given) this.clear(key)
    return given
  },
}
