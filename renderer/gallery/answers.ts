/*
 * Holds made-up answers to service requests and finds them by the end of the requested path. Small
 * builders turn names and numbers into nested records, and these are gathered in one table keyed
 * by path endings. `answerTo` searches that table and wraps what it finds in the envelope of code
 * and data that callers expect. An entry may also be a function, which then works out its answer
 * from the question.
 */
import type { ContactEntry } from '#contract/records/chat'
import type { BrandGoodsTag, CategoryTags, GoodsCategoryNode, ProductCategory } from '#contract/records/category'
import type { Estate } from '#contract/records/estate'
import type { Region } from '#contract/records/platform'

/**
 * One number fills both `id` and `cityId`; a region without children carries an empty array, not
 * undefined.
 */
const region = (cityId: number, name: string, child: Region[] = []): Region => ({ id: cityId, cityId, name, child })
const regions = [
  region(330000, '浙江省', [
    region(330100, '杭州市', [region(330106, '西湖区'), region(330108, '滨江区')]),
    region(330200, '宁波市', [region(330203, '海曙区')]),
  ]),
  region(110000, '北京市', [region(110100, '北京市', [region(110105, '朝阳区')])]),
]

const category = (id: string, name: string, ...below: GoodsCategoryNode[]): GoodsCategoryNode => ({
  id,
  name,
  children: below,
})
const categories = [
  category(
    '1',
    '单品',
    category('11', '沙发', category('111', '布艺沙发'), category('112', '皮沙发')),
    category('12', '灯具', category('121', '吊灯'), category('122', '落地灯')),
    category('13', '绿植'),
  ),
  category('2', '材质', category('21', '木材'), category('22', '石材')),
  category('3', '外景'),
]

const products: ProductCategory[] = [
  {
    id: 1,
    name: '家具',
    child: [
      { id: 11, name: '沙发' },
      { id: 12, name: '床' },
    ],
  },
  { id: 2, name: '灯饰', child: [{ id: 21, name: '吊灯' }] },
]

/**
 * Ids count from 1 and each area is 18 larger than the one before: two names give 89 and 107.
 */
const houseTypes = (names: string[]) =>
  names.map((name, index) => ({
    id: index + 1,
    name,
    area: 89 + index * 18,
    housePlanUrl: '',
    direction: '南',
    buliding: '1幢',
  }))
const estate: Partial<Estate> = {
  id: 1,
  name: '云栖里',
  address: '滨江大道100号',
  provinceCode: 330000,
  cityCode: 330100,
  areaCode: 330108,
  decorationStandard: '2',
  houseTypes: houseTypes(['A户型', 'B户型']),
}

/**
 * The uid is padded to four digits so that the number keeps its length: uid 3 gives 13800000003.
 */
const contact = (lxuUid: number, nickName: string, deptName: string): ContactEntry => ({
  lxuUid,
  nickName,
  deptName,
  avatar: '',
  realName: nickName,
  phone: `1380000${String(lxuUid).padStart(4, '0')}`,
})
/**
 * The generated contacts take the uids 3 to 32, following the two written out before them. Those
 * two must stay in front, because the answer to a search is cut from the start of this list.
 */
const people = [
  contact(1, '云助理小筑', '云助理'),
  contact(2, '云助理小映', '云助理'),
  ...Array.from({ length: 30 }, (_, index) => contact(index + 3, `设计师${index + 1}号`, '设计师')),
  contact(40, '品牌顾问', '品牌部'),
]

/**
 * Ids run on from `first`: four names from 10 take 10 to 13, clear of the list that starts at 20.
 */
const names = (first: number, ...all: string[]) => all.map((name, index) => ({ id: first + index, name }))
const tags: CategoryTags = {
  allTag: {
    list: [
      { id: 1, name: '风格', multiChooseType: 1, subTagList: names(10, '现代', '新中式', '奶油风', '意式轻奢') },
      { id: 2, name: '颜色', multiChooseType: 0, subTagList: names(20, '米白', '原木', '墨绿') },
    ],
  },
  currentTag: [
    { id: 1, sort: 1 },
    { id: 2, sort: 5 },
  ],
}
const brandTags: BrandGoodsTag[] = [
  { id: 1, name: '客厅系列', status: true },
  { id: 2, name: '云栖沙发', parentId: 1, status: true },
  { id: 3, name: '停产系列', status: false },
]

/** What the services say, by the end of the path that they are asked at. */
const answers: Record<string, unknown> = {
  addDesignMaterial: {},
  'article/detail': {
    title: '精装交付前的十二项检查',
    content: '<p>交付前请逐项核对水电、门窗与墙面。</p><video src="missing.mp4"></video><p>发现问题请当场记录。</p>',
  },
  'city/list': regions,
  'category/get/0': categories,
  'front/category': products,
  getHouseListByUid: [estate, { id: 2, name: '观澜府' }],
  // The other one's address can't be had.
  'forCodReq/queryHouseDetail': ({ id }: { id: number }) => id === estate.id && estate,
  'queryHouseDetail/1': estate,
  'queryHouseDetail/2': { houseTypes: houseTypes(['大平层']) },
  'queryHouseDetail/7': { houseTypes: [] },
  'contactAddressBook/all': people,
  searchContactAddressBook: people.slice(0, 2),
  findAllTagsByCate: tags,
  getTagByBrandName: brandTags,
  getUserYue: { nowMoney: 368.5 },
}

export function answerTo(path = '', question?: unknown) {
  // The first ending in table order wins, so an ending that is also the tail of a longer one would
  // have to stand after it.
  const answer = Object.entries(answers).find(([end]) => path.endsWith(end))?.[1]
  const said = typeof answer === 'function' ? answer(question) : answer
  // Any falsy answer becomes a 404, which is how the function entry refuses: a question with id 2
  // yields false. Empty objects and arrays are truthy and still count as answers with code 200.
  return said ? { code: 200, data: said } : { code: 404, message: `Nothing is made up for ${path}` }
}
