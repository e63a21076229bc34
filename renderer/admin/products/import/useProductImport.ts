import { computed, proxyRefs, ref, shallowRef } from 'vue'
import { act } from '@/core/forms/act'
import { tellUnsaved } from '@/core/forms/unsaved'
import { toast } from '@/core/prompts'
import { NoAnswer } from '@/core/response'
import { underVeil } from '@/core/underVeil'
import { brandMemberProductSaveDraft, pageBrandMemberProduct } from '@/services/supplierInquiryApi'
import { emptyMapping, importFields, type Mapping, requiredFields } from './importFields'
import { allPreviewColumns } from './previewColumns'
import { draftOf, type PreviewRow } from './previewRows'
import { useWorkbook } from './useWorkbook'
import type { OpenedSheet } from './workbookWorker'

/** How an import ended. Whether one was saved whose answer got lost, nobody here knows. */
export interface ImportResult {
  count: number
  outcome: 'saved' | 'refused' | 'unknown'
}

const unreadable = '无法解析该 Excel 文件，请检查格式是否正确'
const nothing: OpenedSheet = { header: 0, columns: [], mapping: emptyMapping() }

/** The way from a merchant's workbook to drafts of products. */
export function useProductImport() {
  const { ask, gone } = useWorkbook()
  const file = shallowRef<File>()
  const step = ref<1 | 2 | 3>(1)
  const names = shallowRef<string[]>([])
  const shown = ref('')
  const sheet = shallowRef(nothing)
  const mapping = shallowRef(nothing.mapping)
  const rows = shallowRef<PreviewRow[]>([])
  const unnamed = shallowRef<number[]>([])
  const isIncludingTax = ref<0 | 1>(0)
  const visibleColumns = ref(allPreviewColumns)
  const result = shallowRef<ImportResult>()

  const mappingResult = computed(() =>
    sheet.value.columns.length
      ? importFields.map(({ key, label }) => ({
          std: label,
          user: mapping.value[key],
          required: requiredFields.includes(key),
        }))
      : [],
  )

  /** A saved import and a new look at the file are done with what was corrected by hand; a refused import isn't. */
  const isCorrected = computed(() => importFields.some(({ key }) => mapping.value[key] !== sheet.value.mapping[key]))
  tellUnsaved(() => isCorrected.value && (step.value === 2 || (step.value === 3 && result.value?.outcome !== 'saved')))

  function choose(next?: File) {
    file.value = next
    names.value = []
    shown.value = ''
    sheet.value = nothing
    mapping.value = nothing.mapping
    rows.value = []
    unnamed.value = []
  }

  /** Calls `chooseAgain` when the file can't be read any more. */
  async function read(chooseAgain: () => void) {
    const chosen = file.value
    if (!chosen) return toast('warning', '请先选择Excel文件')
    await underVeil('AI整理中...', async () => {
      const { answer } = await ask({ file: chosen })
      if ('failure' in answer) {
        const isGone = answer.failure === 'read'
        if (isGone) chooseAgain()
        return toast('error', isGone ? '文件读取失败，请重试' : unreadable)
      }
      if (!('file' in answer)) return undefined
      choose(chosen)
      names.value = answer.file.names
      if (!answer.file.chosen || (await open(answer.file.chosen))) step.value = 2
      return undefined
    }).catch(() => !gone.aborted && toast('error', '读取 Excel 文件失败，请重试'))
    return undefined
  }

  /** Shows a sheet with what is recognised in it, in place of what was corrected by hand. */
  async function open(name: string) {
    const { answer, rows: found } = await ask({ sheet: name })
    if (!('sheet' in answer)) {
      toast('error', unreadable)
      return false
    }
    shown.value = name
    sheet.value = answer.sheet
    mapping.value = answer.sheet.mapping
    rows.value = found
    unnamed.value = answer.unnamed
    const { header, columns } = answer.sheet
    if (!columns.length) toast('warning', '当前 Sheet 为空')
    else toast('success', `成功加载 Sheet${header ? `，自动识别表头在第 ${header + 1} 行` : ''}`)
    return true
  }

  async function remap(next: Mapping) {
    const { answer, rows: found } = await ask({ mapping: next })
    mapping.value = next
    rows.value = found
    unnamed.value = 'unnamed' in answer ? answer.unnamed : []
    toast('success', '映射已更新，预览表格已刷新')
  }

  async function save() {
    const missing = mappingResult.value.filter(({ required, user }) => required && !user)
    if (missing.length) {
      const labels = missing.map(({ std }) => std).join('、')
      return toast('error', `【${labels}】为必填字段，请先配置映射！`)
    }
    const count = rows.value.length
    if (!count) return toast('warning', '没有可导入的数据，请检查映射配置')
    result.value = { count, outcome: await underVeil('批量上传中...', send) }
    step.value = 3
    return undefined
  }

  async function send(): Promise<ImportResult['outcome']> {
    const drafts = rows.value.map((row) => draftOf(row, isIncludingTax.value))
    let isLost = false
    const call = () =>
      brandMemberProductSaveDraft(drafts).catch((error: unknown) => {
        isLost = error instanceof NoAnswer
        throw error
      })
    const answer = await act(call, { stale: [pageBrandMemberProduct] })
    if (answer) return 'saved'
    return isLost ? 'unknown' : 'refused'
  }

  /** Begins anew once the products are saved; otherwise what was corrected by hand is still there to be sent again. */
  function goOn() {
    if (result.value?.outcome !== 'saved') {
      step.value = 2
      return
    }
    choose()
    isIncludingTax.value = 0
    visibleColumns.value = allPreviewColumns
    step.value = 1
  }

  return proxyRefs({
    file,
    step,
    names,
    shown,
    columns: computed(() => sheet.value.columns),
    mapping,
    mappingResult,
    rows,
    unnamed,
    isIncludingTax,
    visibleColumns,
    result,
    choose,
    read,
    open: (name: string) => underVeil('AI整理中...', () => open(name)),
    remap: (next: Mapping) => underVeil('AI整理中...', () => remap(next)),
    save,
    goOn,
  })
}

export type ProductImport = ReturnType<typeof useProductImport>
