import { ask } from '@/core/prompts'
import { flagBelow } from './below'

/** A form calls `tellUnsaved`: the frame around it asks before it closes over what was typed. */
export const [useUnsavedBelow, tellUnsaved] = flagBelow('unsaved forms')

/** A form calls `tellSaving`: the frame around it stays, so that a refused save finds what was typed again. */
export const [useSavingBelow, tellSaving] = flagBelow('saving forms')

/** Until the signal comes: then there is nothing left to give up. */
export const mayDiscard = (until?: AbortSignal) =>
  ask('确认放弃填写的内容吗?', {
    type: 'info',
    deletes: true,
    confirmButtonText: '确认',
    closeOnClickModal: false,
    until,
  })
