import { h } from 'vue'
import type { ManagedGoods } from '#contract/records/goods'
import { act } from '@/core/forms/act'
import { esGoodsSearch } from '@/services/buyerMallApi'
import { goodsAuthList } from '@/services/goodsAuditApi'
import {
  deleteGoodsByIds,
  revokeGoodsList,
  storeGoodsList,
  storeGoodsPut,
  underGoodsSkuId,
  underOriginalGoodsId,
} from '@/services/storeGoodsApi'
import { idsOf } from '../goodsFacts'
import type { Library } from '../libraries'

/** Where one's goods stand: drafts, on sale, or waiting for the audit. */
export type Standing = 'DRAFT' | 'UPPER' | 'TOBEAUDITED'

export interface OwnQuestion {
  standing: Standing
  library: Library['code']
  goodsName: string
}

const filters: Record<Standing, object> = {
  DRAFT: { isQueryStayPublish: true },
  UPPER: { authFlag: 'PASS', marketEnable: 'UPPER' },
  TOBEAUDITED: { authFlag: 'TOBEAUDITED', marketEnable: 'UPPER' },
}

export const loadOwnGoods = ({
  page,
  limit,
  standing,
  library,
  goodsName,
}: OwnQuestion & { page: number; limit: number }) =>
  storeGoodsList({
    pageNumber: page,
    pageSize: limit,
    sort: 'update_time',
    order: 'desc',
    goodsName,
    queryLibrary: library,
    ...filters[standing],
  })

/** The libraries offer other goods now. */
const stale = [esGoodsSearch]
const done = { done: '操作成功', stale: [storeGoodsList, goodsAuthList, ...stale] }
const up = '/store/goods/goods/upGoodsIds'

export const publish = (goods: ManagedGoods[], type: Library['code']) =>
  act(() => storeGoodsPut(up, { goodsId: idsOf(goods), type }), { ask: '是否确认批量发布？', ...done })

export const takeDown = (goods: ManagedGoods[], type: Library['code']) =>
  act(() => underGoodsSkuId({ goodsSkuId: goods.map(({ goodsSkuId }) => goodsSkuId).join(), type }), {
    ask: '是否确认批量下架?',
    ...done,
  })

/** Out of every library at once. */
export const takeDownEverywhere = (goods: ManagedGoods[]) =>
  act(() => underOriginalGoodsId({ goodsId: idsOf(goods) }), {
    ask: ['下架操作将影响所有关联商品!', '此操作会将该商品在所有库的商品一并下架。', '您确定要执行此操作吗?'],
    asking: { title: '警告' },
    ...done,
  })

export const withdraw = (goods: ManagedGoods[]) =>
  act(() => revokeGoodsList({ goodsId: idsOf(goods) }), { ask: '是否确认批量撤回？', ...done })

const lines = (style: object, ...texts: string[]) =>
  texts.map((text) => h('p', { style: { margin: '0 0 8px', lineHeight: 1.5, ...style } }, text))
const warning = () =>
  h('div', [
    ...lines(
      { color: 'var(--danger)' },
      '确认删除后将执行以下操作。（删除后将无法找回，请谨慎操作）',
      '1. 删除当前商品',
      '2. 删除同批次其他库的商品',
    ),
    ...lines({}, '是否确认删除'),
  ])

export const remove = (goods: ManagedGoods[]) =>
  act(() => deleteGoodsByIds({ goodsId: idsOf(goods) }), { ask: warning(), deletes: true, ...done })

/** Lists one item in a library, or no longer. */
export function listGoods({ id, goodsName, goodsSkuId }: ManagedGoods, type: Library['code'], listed: boolean) {
  const declined = '已取消操作'
  return listed
    ? act(() => storeGoodsPut(up, { goodsId: id, type }), {
        ask: `您确认要上架“${goodsName}”商品吗？`,
        asking: { title: '确认上架' },
        declined,
        done: '操作成功',
        stale,
      })
    : act(() => storeGoodsPut('/store/goods/goods/underGoodsSkuId', { goodsSkuId }), {
        ask: '上架将重新提交审核，是否确认提交审核？',
        asking: { title: '确认下架' },
        declined,
        done: '商品已下架',
        stale,
      })
}
