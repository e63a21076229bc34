import * as v from 'valibot'
import type { ManagedGoods } from '#contract/records/goods'
import { allowed, only } from '../../http/allowed'
import { found } from '../../http/answers'
import { get, put } from '../../http/routes'
import { maybe, nothing, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import { mentions } from '../../words'
import { goodsRecord } from './goodsRecord'
import { auditors, managed, managedGoods, wording } from './goodsViews'
import type { Material } from './records'

const classifications = ['沙发', '座椅', '桌几', '床具', '柜架', '灯具', '布艺', '饰品', '绿植', '厨卫', '电器', '门窗']

/** The platform's managers look at what was uploaded, and let it into the libraries or not. */
export default function audit(world: World) {
  const { materials, users } = world
  const existing = (goodsId: string | number) => found(managed(world, Number(goodsId)), '素材')

  return [
    get('/manager/goods/goods/auth/list', (call) => {
      only(call.me, ...auditors)
      const { query } = call
      const { authFlag, marketEnable, keywords = '', createBy, dmId, brandId } = query
      const path = call.list('categoryPath')
      const time = query.sort === 'review_time' ? 'reviewTime' : 'updateTime'
      const rows = materials.where((goods) => {
        const worded = wording[goods.status]
        return (
          goods.status !== 'deleted' &&
          (!authFlag || worded.authFlag === authFlag) &&
          (!marketEnable || worded.marketEnable === marketEnable) &&
          (mentions(keywords, goods.goodsName) || String(goods.goodsId) === keywords) &&
          mentions(createBy, users.get(goods.ownerId)?.realName) &&
          (!dmId || String(goods.model.id) === dmId) &&
          (!brandId || goods.brandId === Number(brandId)) &&
          (!query.startDate || goods.createTime >= query.startDate) &&
          (!query.endDate || goods.createTime <= query.endDate) &&
          path.every((category) => goods.categoryPath.includes(category))
        )
      })
      const timeOf = (goods: Material) => goods[time] ?? ''
      const oldest = rows.sort((a, b) => (timeOf(a) < timeOf(b) ? -1 : timeOf(a) > timeOf(b) ? 1 : 0))
      return call.page(query.order === 'asc' ? oldest : oldest.toReversed(), (goods): ManagedGoods =>
        managedGoods(world, goods),
      )
    }),
    get('/manager/goods/goods/get/:goodsId', (call) => goodsRecord(world, existing(call.text('goodsId')))),
    put('/manager/goods/goods/:goodsId/auth', nothing, (call) => {
      only(call.me, ...auditors)
      const { authFlag, authMessage = '', authImages = '' } = call.query
      const status = v.parse(v.picklist(['PASS', 'REFUSE']), authFlag) === 'PASS' ? 'passed' : 'refused'
      const time = timeText()
      const goods = call
        .text('goodsId')
        .split(',')
        .map((goodsId) => allowed(existing(goodsId), { what: '素材', from: ['waiting'] }))
      for (const material of goods)
        materials.change(material, {
          status,
          authMessage,
          authImages,
          reviewTime: time,
          ...(status === 'passed' && { releaseTime: time }),
        })
    }),
    put('/manager/goods/goods/updateGoods/:goodsId', v.looseObject({ saleId: maybe(text) }), (call) => {
      only(call.me, ...auditors)
      const saleIds = (call.body.saleId ?? '').split(',').filter(Boolean).map(Number)
      materials.change(existing(call.text('goodsId')), { saleIds })
    }),
    put('/manager/goods/goods/:goodsId/updateCategoryPath', nothing, (call) => {
      only(call.me, ...auditors)
      const categoryPath = call.list('categoryPath')
      for (const goods of call.text('goodsId').split(',').map(existing)) materials.change(goods, { categoryPath })
    }),
    get('/manager/goods/mqClassification/mqClassificationPage', (call) =>
      call.page(classifications.map((name, index) => ({ id: index + 1, name }))),
    ),
  ]
}
