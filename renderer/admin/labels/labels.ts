import type { FormRules } from 'element-plus'
import type { SystemTag } from '#contract/records/category'
import { useForm } from '@/core/forms/useForm'
import { foundIn } from '@/core/lists/foundIn'
import type { PageWish } from '@/core/lists/question'
import { sameId } from '@/core/values/ids'
import { systemTagList, systemTagSubmit } from '@/services/buildCompanyApi'
import { getTagByBrandName } from '@/services/dictApi'

/** Of the first level with those below them. */
export const withBelow = (label: SystemTag) => [label, ...(label.subTagList ?? [])]

export const isInUse = ({ status }: SystemTag) => [true, 1, '1'].includes(status)

/** How the service has it now. */
async function latest({ id }: SystemTag) {
  const isIt = (label: SystemTag) => sameId(label.id, id)
  const isAbove = (label: SystemTag) => withBelow(label).some(isIt)
  const load = (wish: PageWish) => systemTagList({ ...wish, keyword: '', currentUserFlag: true })
  return withBelow(await foundIn<SystemTag>(isAbove, load)).find(isIt)!
}

const replace = (label: object, { id }: SystemTag) =>
  systemTagSubmit({ ...label, id }, `update?id=${id}&suggestBo=false`)

/** The service takes labels whole, and others may have changed this one since it was listed. */
export const setInUse = async (label: SystemTag, status: boolean) =>
  replace({ ...(await latest(label)), status }, label)

interface Fields {
  name: string
  sort: number
  state: boolean
}

/** What labels of both levels have. */
const common = (label?: SystemTag): Fields => ({
  name: label?.name ?? '',
  sort: label?.sort ?? 0,
  state: !label || isInUse(label),
})

/** The form for a new label, or for a known one; `further` are the fields that only its level has. */
export function useLabelForm<Further extends object>(
  level: string,
  label: SystemTag | undefined,
  further: (label?: SystemTag) => Further,
  rules: FormRules = {},
) {
  const formOf = (label?: SystemTag) => ({ ...further(label), ...common(label) })
  const checks: FormRules = {
    name: { required: true, whitespace: true, message: `请输入${level}名称`, trigger: 'blur' },
    state: { required: true, message: '启用标签', trigger: 'change' },
    ...rules,
  }
  return useForm<Further & Fields, unknown>({
    fields: formOf(label),
    rules: checks as FormRules<Further & Fields>,
    async save(typed, changes) {
      const fields = label ? changes.onto(formOf(await latest(label))) : typed
      const body = { ...fields, status: Number(fields.state) }
      return label ? replace(body, label) : systemTagSubmit(body, 'save')
    },
    done: '保存成功',
    failed: '保存失败',
    stale: [systemTagList, getTagByBrandName],
  })
}
