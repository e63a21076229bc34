/*
 * Sets up the form in which a factory makes or corrects a quote: its first values, its rules and
 * how it is saved. A given quotation decides both ends: the fields start from it and saving
 * updates it. Otherwise they start from a recommendation or blank, and saving creates a product
 * for the demand.
 */
import type { FormItemRule } from 'element-plus'
import type { FindQuotation, ReceivedDemand, RecommendedQuote } from '#contract/records/sourcing'
import { useForm } from '@/core/forms/useForm'
import { foundIn } from '@/core/lists/foundIn'
import { sameId } from '@/core/values/ids'
import { getQuotationList, getReceivedList, storeProductSave, storeProductUpdate } from '@/services/supplierInquiryApi'
import { useDictionary } from '@/session/useDictionary'
import { changedQuote, newQuote } from './quoteBody'
import { blankQuote, fieldsOfQuote, fieldsOfRecommendation, type QuoteFields } from './quoteFields'

interface Subject {
  /**
   * Required unless there is a quotation, since saving a new quote reads its id.
   */
  demand?: ReceivedDemand
  recommended?: RecommendedQuote | null
  quotation?: FindQuotation
}

const filled = (message: string, trigger: 'blur' | 'change' = 'blur'): FormItemRule => ({
  required: true,
  message,
  trigger,
})

/** A check that depends on what stands in the form by then. */
const check = (message: string, holds: () => boolean, trigger: FormItemRule['trigger'] = 'blur'): FormItemRule => ({
  // The value handed in is ignored: holds reads the form itself, so that the rule of one field can
  // look at another.
  validator: (_rule, _value, tell) => tell(holds() ? undefined : message),
  trigger,
})

export function useQuoteForm({ demand, recommended, quotation }: Subject) {
  const { data: settings } = useDictionary('INQUIRY_CONFIG')
  // The fallback counts only until the settings have arrived; after that a name they lack gives
  // ''. It is called while saving, not at setup, to use what is there by then.
  const setting = (name: string, otherwise: number) =>
    settings.value ? (settings.value.find(({ label }) => label === name)?.value ?? '') : otherwise

  const form = useForm({
    fields: quotation ? fieldsOfQuote(quotation) : recommended ? fieldsOfRecommendation(recommended) : blankQuote,
    texts: { remark: 200 },
    rules: {
      images: { ...filled('请上传商品主图', 'change'), type: 'array' },
      title: filled('请输入商品标题'),
      brand: filled('请选择或创建品牌', 'change'),
      spec: filled('请输入规格型号'),
      cost: filled('请输入供应价'),
      price: [
        check('请输入建议零售价', (): boolean => form.fields.price !== ''),
        check('请输入有效的零售价', (): boolean => Number.isFinite(parseFloat(String(form.fields.price)))),
        check('建议零售价必须大于供应价', (): boolean => {
          // A cost of 0, or one that isn't a number, lets every price pass this check. With a cost
          // of 100, a price of 100 is refused and 100.5 is accepted.
          const cost = parseFloat(String(form.fields.cost))
          return !cost || parseFloat(String(form.fields.price)) > cost
        }),
      ],
      unit: filled('请输入单位'),
      freight: filled('请输入运费'),
      installFee: filled('请输入安装费'),
      validity: check(
        '报价有效期不能低于30天',
        (): boolean => form.fields.validity === '' || Number(form.fields.validity) >= 30,
        ['change', 'blur'],
      ),
    },
    save: async (fields: QuoteFields, changes) => {
      if (!quotation)
        return storeProductSave(
          newQuote(fields, demand!.id, {
            cateId: setting('DEFAULT_CATEIDS', 1069),
            commission: setting('DEFAULT_COMMISSION_RATE', 10),
          }),
        )
      // The form may have been open for long, so the changes go onto the quote as it reads now. If
      // its product is gone, fieldsOfQuote throws and nothing is sent.
      const latest = await readQuote(quotation)
      return storeProductUpdate(changedQuote(changes.onto(fieldsOfQuote(latest)), latest))
    },
    done: quotation && '修改报价成功',
    failed: quotation ? '修改失败' : '创建商品失败',
    stale: [getReceivedList, getQuotationList],
  })
  return form
}

/** A colleague may have corrected the same quote meanwhile. */
const readQuote = (quotation: FindQuotation) =>
  foundIn<FindQuotation>(
    ({ id }) => sameId(id, quotation.id),
    (wish) => getQuotationList({ ...wish, keywords: quotation.requirementNo }),
  )
