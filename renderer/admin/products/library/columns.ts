import type { BrandMemberProduct } from '#contract/records/brandProduct'
import type { Column } from '@/components/lists/columns'

export const columns: Column<BrandMemberProduct>[] = [
  { type: 'selection', width: 50 },
  { type: 'index', label: '序号', width: 60 },
  { label: '产品主图', width: 100, slot: 'picture' },
  { prop: 'storeName', label: '产品名称', minWidth: 150, align: 'left', showTooltip: true },
  { prop: 'brand', label: '品牌', width: 100, align: 'left', showTooltip: true },
  { prop: 'productSpecifications', label: '规格', width: 100, align: 'left', showTooltip: true },
  { label: '供应价(元)', width: 100, align: 'right', slot: 'supplyPrice' },
  { label: '建议零售价(元)', width: 120, align: 'right', slot: 'salesPrice' },
  { label: '是否含税', width: 80, formatter: ({ isIncludingTax }) => (isIncludingTax === 1 ? '是' : '否') },
  { prop: 'supplyDay', label: '供应周期(天)', width: 100 },
  { label: '库存状态', width: 100, slot: 'stock' },
  {
    label: '长/宽/高(cm)',
    width: 120,
    formatter: ({ length, wide, high }) => `${length ?? ''}x${wide ?? ''}x${high ?? ''}`,
  },
  { prop: 'unit', label: '单位', width: 60 },
  { prop: 'volume', label: '体积(m³)', width: 100, align: 'right' },
  { prop: 'weight', label: '重量', width: 80, align: 'right' },
  { prop: 'styleTag', label: '标签', minWidth: 120, align: 'left', showTooltip: true },
  { label: '备注', width: 100, slot: 'remark' },
  { label: '操作', width: 150, fixed: 'right', slot: 'actions' },
]
