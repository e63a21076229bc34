import type { ProjectFile } from '#contract/records/project'
import { act, orTell } from '@/core/forms/act'
import { choose, toast } from '@/core/prompts'
import { found, payload } from '@/core/response'
import { buyMaterialPreOrder } from '@/services/buyerMallApi'
import { cancelPreOrder, getPreOrderBuSn } from '@/services/rechargeApi'
import { openInner } from '@/session/pages/innerPages'
import { markOpening } from '@/session/pages/markWish'

/** Orders what of a project's materials has to be paid. Gives the order's number, and nothing when there is none. */
export function orderMaterials(projectId: number | null, materials: ProjectFile[]) {
  const dmInfoList = materials
    .filter(({ dmClass }) => dmClass !== 'project')
    .map(({ dmId, dmClass }) => ({ dmId, dmClass }))
  return orTell(payload(buyMaterialPreOrder({ projectId, dmInfoList })))
}

/** The same, asking a collaborator first whether they want to pay for the project's creator. */
export async function settleForCreator(projectId: number, materials: ProjectFile[]) {
  const mayOpen = markOpening()
  const preOrderSn = await orderMaterials(projectId, materials)
  if (!preOrderSn) return
  const order = await orTell(found(getPreOrderBuSn({ preOrderSn }), '订单不存在'))
  if (!order || !mayOpen()) return
  if (order.memberIsEqual || (await choose(question, buttons)) === 'confirm')
    await openInner('buyMaterial', { preOrderSn })
  else if (await act(() => cancelPreOrder({ preOrderSn }))) toast('warning', '订单已取消支付')
}

const question =
  '检测到当前账号是项目协作成员，项目素材结算以创建人已购素材为准，可线下联系项目创建人完成结算。（也可以选择帮创建人结算，点击继续结算）'
const buttons = { title: '', confirmButtonText: '继续结算', cancelButtonText: '关闭订单，线下联系项目创建人' }
