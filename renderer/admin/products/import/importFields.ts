/** What can be read from a merchant's list, in the order that decides between equally good matches. */
export const importFields = [
  { key: 'name', label: '产品名称' },
  { key: 'brand', label: '品牌' },
  { key: 'spec', label: '规格' },
  { key: 'supplyPrice', label: '供应价(元)' },
  { key: 'retailPrice', label: '建议零售价(元)' },
  { key: 'supplyDays', label: '供应周期(天)' },
  { key: 'stockStatus', label: '库存状态' },
  { key: 'length', label: '长(cm)' },
  { key: 'width', label: '宽(cm)' },
  { key: 'height', label: '高(cm)' },
  { key: 'unit', label: '单位' },
  { key: 'volume', label: '体积(m³)' },
  { key: 'weight', label: '重量(kg)' },
  { key: 'tags', label: '标签' },
  { key: 'remark', label: '备注' },
] as const

export type FieldKey = (typeof importFields)[number]['key']
export const requiredFields: readonly FieldKey[] = ['name']

/** How merchants head the columns of their own lists. */
export const fieldSynonyms: Record<FieldKey, readonly string[]> = {
  name: [
    '产品名称',
    '商品名称',
    '货品名称',
    '产品名',
    '商品名',
    '品名',
    '货名',
    '名称',
    '名称材质',
    '商品名称/型号',
    '描述',
  ],
  brand: ['品牌', '品牌名称', '品牌名', '牌子'],
  spec: ['规格', '型号', '规格型号', '产品规格', '商品参数', '规格尺寸', '材质描述', '面料颜色', '颜色材质'],
  supplyPrice: [
    '供应价',
    'b端供应价',
    'b端价',
    '供货价',
    '供货单价',
    '出厂价',
    '含税出厂价',
    '批发价',
    '拿货价',
    '结算价',
    '采购价',
    '大客户价',
    '客户价',
    '价格',
  ],
  retailPrice: [
    '建议零售价',
    'c端零售价',
    'c端价',
    '零售价',
    '售价',
    '吊牌价',
    '平台价',
    '1688售价',
    '销售价',
    '门店价',
    '市场价',
    '建议价',
  ],
  supplyDays: ['供应周期', '供货周期', '交期', '货期', '发货周期', '供货天数'],
  stockStatus: ['库存状态', '库存', '库存情况', '现货状态', '备货状态'],
  length: ['长', '长度', '长(cm)', '长（cm）', '产品长度'],
  width: ['宽', '宽度', '宽(cm)', '宽（cm）', '产品宽度'],
  height: ['高', '高度', '高(cm)', '高（cm）', '产品高度'],
  unit: ['单位', '计量单位'],
  volume: ['体积', '立方', '方数', '立方数', 'm3', 'm³'],
  weight: ['重量', '重量kg', '净重', '毛重', '毛重kg', '单个重量净重'],
  tags: ['标签', '风格标签', '分类标签', '关键词'],
  remark: ['备注', '备注说明', '说明'],
}

/** Typical of headings, whether or not they name something that is read. */
export const headerHints = ['序号', '图片', '参考图片', '价格', '单价', '备注', '尺寸', '规格', '型号']

/** Fields that may be read from one and the same column. */
export const sharedColumnGroups: readonly (readonly FieldKey[])[] = [['spec', 'length', 'width', 'height']]

/** Speak for one of the two prices, and so against the other. */
export const opposingWords: Partial<Record<FieldKey, readonly string[]>> = {
  supplyPrice: ['零售', '售价', '建议', '平台', '吊牌', '门店', '市场', 'c端'],
  retailPrice: ['供应', '供货', '出厂', '采购', '批发', '拿货', '大客户', 'b端'],
}

/** Each field with the name of its column, or an empty text. */
export type Mapping = Record<FieldKey, string>

export const emptyMapping = () => Object.fromEntries(importFields.map(({ key }) => [key, ''])) as Mapping
