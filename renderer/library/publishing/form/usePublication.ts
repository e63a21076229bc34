/*
 * Drives the form in which goods are created, when the id is empty, or changed. Loading fetches
 * the record, then its brand's classes and linked products, and turns them into fields. The change
 * functions clear what no longer fits: a new category takes back brand, classes and tags, and a
 * new brand fetches its own classes into brandTags, from which saving takes their names. Changes
 * are merged onto a freshly fetched record before they are sent, while new goods go out as the
 * form holds them.
 */
import { computed, nextTick, ref } from 'vue'
import type { BrandGoodsTag, Tag } from '#contract/records/category'
import type { MaterialGoodsRecord } from '#contract/records/goods'
import type { StoreBrand } from '#contract/records/organisation'
import { platform } from '@/core/platform'
import { categoriesOf, useCategoryTree, useTagGroups } from '@/components/categories/categories'
import type { Changes } from '@/core/forms/merging'
import { useForm } from '@/core/forms/useForm'
import { sameId } from '@/core/values/ids'
import { pick } from '@/core/values/pick'
import { toast } from '@/core/prompts'
import { found, payload } from '@/core/response'
import { esGoodsSearch } from '@/services/buyerMallApi'
import { getTagByBrandName } from '@/services/dictApi'
import { getGoods } from '@/services/goodsAuditApi'
import { getAllSkuList, storeGoodsCreate, storeGoodsList, storeGoodsUpdate } from '@/services/storeGoodsApi'
import { useAccount } from '@/session/account'
import { useRole } from '@/session/role'
import { categoryAt, pricesIn } from '../goodsFacts'
import { libraryCalled, offeredTo } from '../libraries'
import { blank, type Publication, toBody, toPublication, wayTo } from './publication'

const brandLibrary = libraryCalled('品牌库').value
const districtLibrary = libraryCalled('商圈库').value

/** The form with which goods are published or changed, and how its fields depend on each other. */
export function usePublication(id: string) {
  const role = useRole()
  const offered = offeredTo(useAccount().role) ?? []
  if (!offered.length) toast('error', '获取角色信息失败')
  // A supplier's goods are always its brand's.
  const withOwn = (values: Publication['checkList']) =>
    role.value.isSupplier && offered.length && !values.includes(brandLibrary) ? [...values, brandLibrary] : values

  const record = ref<MaterialGoodsRecord>()
  /** The classes of the brand that was chosen last. */
  const brandTags = ref<BrandGoodsTag[]>([])
  const tagsOf = (brandName: string) => payload(getTagByBrandName({ brandName }))

  async function load() {
    const goods = await found(getGoods(id), '获取详情失败')
    // Either lookup may fail without stopping the form. With undefined, toPublication falls back
    // to what the record itself holds: its own classes, and linked products known by id alone.
    const [tags, products] = await Promise.all([
      goods.brandName ? tagsOf(goods.brandName).catch(() => undefined) : undefined,
      goods.saleId ? payload(getAllSkuList({ detailSkuIds: goods.saleId, type: 1 })).catch(() => undefined) : undefined,
    ])
    record.value = goods
    brandTags.value = tags ?? []
    const publication = toPublication(goods, { tags: brandTags.value, linked: products?.list })
    // Loading doesn't go through changeCategory, so the groups are asked for here. groupsFor is
    // declared further down, and must stay above the useForm call that is handed this function.
    groupsFor.value = publication.categoryPath!
    return { ...publication, checkList: withOwn(publication.checkList!) }
  }

  /** Goods travel whole: as others have left them, with what was changed here. */
  async function storeChanges(publication: Publication, changes: Changes<Publication>, tags: Tag[], draft: boolean) {
    const latest = await found(getGoods(id))
    // Linked products are not looked up again, since toBody sends only their ids. Blank lies
    // beneath to fill what the record leaves undefined.
    const whole = changes.onto({ ...blank, ...toPublication(latest, { tags: brandTags.value }) })
    // Classes and tags belong to the brand and the category that they were chosen for.
    const isElsewhere = 'brand' in changes.fields || 'categoryPath' in changes.fields
    // If only the brand was changed here, the latest record may still bring classes that were
    // stored for the former one. So these four fields come from the form together, even those that
    // weren't touched.
    const chosen = isElsewhere ? pick(publication, ['brand', 'brandId', 'brandGoodsTag', 'goodsTagList']) : {}
    const merged = { ...whole, ...chosen, checkList: withOwn(whole.checkList) }
    // Classes that others have added since loading are named by the latest record. toBody takes
    // the first match, so names known here go before.
    return storeGoodsUpdate(id, toBody(merged, [...tags, ...(latest.brandTagList ?? [])], draft))
  }
  const saveAs = (draft: boolean) => (publication: Publication, changes: Changes<Publication>) => {
    const tags = [...brandTags.value, ...(record.value?.brandTagList ?? [])]
    return id ? storeChanges(publication, changes, tags, draft) : storeGoodsCreate(toBody(publication, tags, draft))
  }
  /** The groups stay when the category is taken away. */
  const groupsFor = ref<string[]>([])
  const { groups, progress } = useTagGroups(groupsFor)
  const form = useForm({
    fields: {
      ...blank,
      checkList: withOwn(offered.map(({ value }) => value).filter((value) => value !== districtLibrary)),
    },
    rules: {
      checkList: { type: 'array', required: true, message: '请选择上架库', trigger: 'change' },
      districtId: { required: true, message: '请选择商圈', trigger: 'change' },
      categoryPath: { type: 'array', required: true, message: '请选择平台分类', trigger: 'change' },
      goodsName: { required: true, message: '请输入商品名称', trigger: 'blur' },
      goodsImgCover: { type: 'array', required: true, message: '请上传图片', trigger: 'change' },
      price: { required: true, message: '请输入商品价格', trigger: 'blur' },
    },
    load: id ? load : undefined,
    save: saveAs(false),
    done: id ? '操作成功' : '发布成功',
    stale: [storeGoodsList, getGoods, esGoodsSearch],
  })
  const { fields } = form

  const isDistrict = computed(() => fields.checkList.includes(districtLibrary))
  const needsBrand = computed(() => fields.checkList.includes(brandLibrary))
  const tree = useCategoryTree()
  const all = computed(() => tree.data.value ?? [])
  const { showcaseCategories } = platform()
  // Goods that came there by the list of their library keep the category that they have.
  const categories = computed(() =>
    isDistrict.value
      ? all.value.filter(({ id }) => showcaseCategories.includes(id) || sameId(id, fields.categoryPath[0]))
      : all.value,
  )
  const category = computed(() => categoryAt(all.value, fields.categoryPath))
  // Prices hang on the top category alone: for the path ['1', '12'] they are those of 1.
  const prices = computed(() => pricesIn(all.value.find(({ id }) => sameId(id, fields.categoryPath[0]))))

  // Both go together, because toBody sends the name and the id, and an id left behind would belong
  // to another brand.
  function removeBrand() {
    fields.brand = undefined
    fields.brandId = ''
  }
  function changeLibraries(checkList: Publication['checkList']) {
    // Must be read before checkList is set, as isDistrict is computed from it. Only a switch to or
    // from the district library changes which categories are offered, so otherwise the chosen one
    // stays.
    const was = isDistrict.value
    fields.checkList = checkList
    if (was !== isDistrict.value) Object.assign(fields, { categoryPath: [], categoryName: [], goodsTagList: [] })
    removeBrand()
    fields.brandGoodsTag = []
    // A brand may have been asked for that isn't needed any more.
    if (!needsBrand.value) void nextTick(() => form.kit?.clearValidate())
  }
  function changeCategory() {
    fields.categoryName = categoriesOf(all.value, fields.categoryPath).map(({ name }) => name)
    removeBrand()
    Object.assign(fields, { goodsTagList: [], brandGoodsTag: [] })
    // Without a category the price stays too.
    if (!fields.categoryPath.length) return
    groupsFor.value = fields.categoryPath
    // Choice 3 is what toPublication sets for a price of 0, which a category's price must not
    // replace.
    if (fields.priceRadio === 3) return
    // A category without prices empties the field, and the required rule then asks for one.
    fields.price = prices.value[0] ?? ''
    // It isn't missing any more.
    if (prices.value.length) void nextTick(() => form.kit?.clearValidate('price'))
  }
  async function changeBrand(brand?: Partial<StoreBrand>) {
    removeBrand()
    // The classes stay when a brand is taken away.
    if (!brand) return
    fields.brand = brand
    fields.brandGoodsTag = []
    const tags = await tagsOf(brand.name!).catch(() => undefined)
    // Another brand may have been chosen, or this one removed, while its classes were on their
    // way. A late answer must not overwrite theirs.
    if (tags === undefined || fields.brand?.name !== brand.name) return
    brandTags.value = tags ?? []
    const known = record.value?.brandTagList ?? []
    // Classes that the record already had are chosen again if this brand has them too. With 312
    // stored and offered below 300, the result is [[300, 312]].
    fields.brandGoodsTag = brandTags.value.filter(({ id }) => known.some((tag) => sameId(tag.id, id))).map(wayTo)
  }

  async function save(asDraft: boolean) {
    // Drafts have to pass the same rules as goods that are published. Without a mounted form the
    // check gives undefined, and nothing is sent.
    if (await form.kit?.validate().catch(() => false)) return form.submit({ save: saveAs(asDraft) })
    toast('error', '请检查必填项')
    return undefined
  }

  return {
    form,
    record,
    offered,
    isDistrict,
    needsBrand,
    tree,
    categories,
    category,
    prices,
    groups,
    progress,
    brandTags,
    changeLibraries,
    changeCategory,
    changeBrand,
    save,
  }
}
export type PublicationForm = ReturnType<typeof usePublication>
