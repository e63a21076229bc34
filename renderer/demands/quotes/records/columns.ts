import type { SupplierQuote } from '#contract/records/demand'
import type { Column } from '@/components/lists/columns'
import { yuan } from '../prices/yuan'

type ShownPrice = 'cost' | 'wholesalePrice' | 'price' | 'suggestPrice' | 'otPrice'
export const shownPrices: ShownPrice[] = ['cost', 'wholesalePrice', 'price', 'suggestPrice', 'otPrice']

/** A wholesale price of 0 is none yet. */
export const priceOf = ({ storeProductInfoResponse: { attrValue } }: SupplierQuote, price: ShownPrice) =>
  yuan(price === 'wholesalePrice' ? attrValue?.[0]?.[price] || undefined : attrValue?.[0]?.[price])

const termsOf = ({ storeProductInfoResponse }: SupplierQuote) => storeProductInfoResponse.storeProductExtend

/** A column with a price and the way to its editor. */
export const priceColumn = (slot: ShownPrice, label: string): Column<SupplierQuote> => ({ slot, label, width: 104 })

export const supplierColumn: Column<SupplierQuote> = {
  slot: 'supplier',
  label: '供应商信息',
  minWidth: 200,
  align: 'left',
}

/** What stands in every table of quotes: before the prices, and behind them. */
export const firstColumns: Column<SupplierQuote>[] = [
  { slot: 'picture', label: '产品图片', width: 84 },
  { slot: 'product', label: '产品信息', minWidth: 220, align: 'left' },
  { label: '成品/定制', width: 84, formatter: (quote) => (termsOf(quote)?.customType === 1 ? '成品' : '定制') },
  {
    label: '供货天数',
    width: 80,
    formatter: (quote) => (termsOf(quote)?.supplyDay === 0 ? '现货' : String(termsOf(quote)?.supplyDay ?? '')),
  },
]
export const lastColumns: Column<SupplierQuote>[] = [
  { label: '结算阶段', width: 88, formatter: (quote) => termsOf(quote)?.settleStage ?? '' },
  { slot: 'notes', label: '安装物流说明&备注', width: 96 },
]
