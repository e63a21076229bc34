import { onScopeDispose } from 'vue'
import type { Region } from '#contract/records/platform'
import type { Changes } from '@/core/forms/merging'
import { useForm } from '@/core/forms/useForm'
import { toPage } from '@/core/lists/page'
import { toast } from '@/core/prompts'
import { isSuccess } from '@/core/response'
import { toastOnce } from '@/core/toastOnce'
import { underVeil } from '@/core/underVeil'
import { dataHomeUser } from '@/services/dataHomeApi'
import { adminEditCompany, aliyunOcr, companyDetail, queryCompanyList } from '@/services/localDemandApi'
import { useAccount } from '@/session/account'
import { parseAddress } from './addresses'
import { blank, changeOf, type CompanyFields, formOf, isPdf, shortNameOf, storedOf } from './company'

const read = async () => toPage(await queryCompanyList()).rows[0]

const atMost = (max: number, message: string) => ({ max, message, trigger: 'blur' })

/** What a company says of itself, and how its licence fills that in. `regions` are empty until they are known. */
export function useCompany(regions: () => Region[]) {
  const { role } = useAccount()
  async function saveOver(typed: CompanyFields, changes: Changes<CompanyFields>) {
    const company = await read()
    const fields = company ? changes.onto(storedOf(company)) : typed
    return adminEditCompany(changeOf(fields, company, role?.orgTypeCode))
  }
  const form = useForm({
    fields: blank,
    rules: {
      licenseUrl: { required: true, message: '请上传营业执照', trigger: 'change' },
      orgLogUrl: { required: true, message: '请上传企业logo', trigger: 'change' },
      orgShortName: [
        { required: true, whitespace: true, message: '请输入企业简称', trigger: 'blur' },
        atMost(50, '企业简称不能超过50个字符'),
      ],
      legalPerson: [
        { required: true, whitespace: true, message: '请输入法人代表', trigger: 'blur' },
        atMost(10, '法人代表不能超过10个字符'),
      ],
      address: atMost(30, '详细地址不能超过30个字符'),
    },
    async load() {
      try {
        return formOf(await read())
      } catch (error) {
        toastOnce('error', '数据加载失败')
        throw error
      }
    },
    save: saveOver,
    done: '保存成功',
    failed: '保存失败',
    stale: [queryCompanyList, companyDetail, dataHomeUser],
  })
  const { fields } = form

  let left = false
  onScopeDispose(() => (left = true))

  /** Reads a licence that has just been uploaded. */
  async function recognise(url: string) {
    if (isPdf(url)) return undefined
    const answer = await underVeil('正在识别营业执照信息...', () =>
      aliyunOcr({ imageUrl: url, ocrType: 'BusinessLicense' }).catch(() => 'failed' as const),
    )
    if (left || fields.licenseUrl !== url) return undefined
    if (answer === 'failed') return toast('error', '识别服务异常，请手动填写信息')
    const licence = answer && isSuccess(answer) ? answer.data : undefined
    if (!licence?.companyName) return toast('warning', '营业执照识别失败，请手动填写信息')

    fields.orgShortName = shortNameOf(licence.companyName)
    if (licence.legalPerson) fields.legalPerson = licence.legalPerson
    if (licence.businessAddress) {
      fields.address = licence.businessAddress
      const found = parseAddress(licence.businessAddress, regions())
      if (found.length) fields.addressCascader = found.map(({ cityId }) => cityId)
    }
    return toast('success', '营业执照识别成功，信息已自动填写')
  }

  async function save() {
    if (left) return
    await form.submit()
    // The form stays open, and colleagues may have changed what wasn't typed here.
    await form.refresh()
  }

  return { form, recognise, save }
}
