import type { SystemTag } from '#contract/records/category'
import type { Changes } from '@/core/forms/changes'
import { payload } from '@/core/request'
import { systemTagList, systemTagSubmit } from '@/services/buildCompanyApi'

/** Of the first level with those below them. */
export const withBelow = (label: SystemTag) => [label, ...(label.subTagList ?? [])]

export const isInUse = ({ status }: SystemTag) => [true, 1, '1'].includes(status)

/** How the service has it now; nothing once somebody has deleted it. */
async function latest({ id }: SystemTag) {
  const { list } = await payload(systemTagList({ keyword: '', page: 1, limit: 1000, currentUserFlag: true }))
  return list.flatMap(withBelow).find((label) => label.id === id)
}

const replace = (label: object, { id }: SystemTag) =>
  systemTagSubmit({ ...label, id }, `update?id=${id}&suggestBo=false`)

/** The service takes labels whole, and others may have changed this one since it was listed. */
export const setInUse = async (label: SystemTag, status: boolean) =>
  replace({ ...((await latest(label)) ?? label), status }, label)

interface Fields {
  state: boolean
}

/** Saves what was typed: a new label, or the changes of a known one. */
export const saveAs =
  <F extends Fields>(label: SystemTag | undefined, formOf: (label: SystemTag) => F) =>
  async (typed: F, changes: Changes<F>) => {
    const now = label && (await latest(label))
    const fields = now ? changes.onto(formOf(now)) : typed
    const body = { ...fields, status: Number(fields.state) }
    return label ? replace(body, label) : systemTagSubmit(body, 'save')
  }

export const nameRule = (message: string) => ({ required: true, whitespace: true, message, trigger: 'blur' })
