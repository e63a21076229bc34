import type { ProjectMaterial } from '#contract/records/demand'
import type { Project } from '#contract/records/project'
import type { QuoteType } from '#contract/records/quote'
import { openDialog } from '@/components/dialogs/openDialog'
import { act } from '@/core/forms/act'
import { tickedNow } from '@/core/lists/tickedNow'
import type { Ticks } from '@/core/lists/useTicks'
import { toast } from '@/core/prompts'
import { payload } from '@/core/response'
import { ShareDialog } from '@/demands'
import { checkLocalMaterials, shareRecordPage } from '@/services/localDemandApi'
import { getMaterialBindChildDemand, getProjectMaterialsPage } from '@/services/projectApi'
import { useAccount } from '@/session/account'
import { markOpening } from '@/session/pages/markWish'
import CreateDemand from './release/CreateDemand.vue'
import LocalInquiry from './release/LocalInquiry.vue'

const isAsked = '存在正在询价的物料，请取消勾选再发布'
const idsOf = (materials: ProjectMaterial[]) => materials.map(({ id }) => id)

/** Asks the platform's suppliers for these materials, if all are theirs and none is being asked for already. */
export async function askPlatform(
  ticks: Ticks<ProjectMaterial>,
  projectDetail: Project,
  isLocal: (category?: string) => boolean,
) {
  const mayOpen = markOpening()
  const selections = await tickedNow(ticks, getProjectMaterialsPage)
  if (!selections.length) return undefined
  if (selections.some(({ isEnquiryStatus }) => isEnquiryStatus)) return toast('error', isAsked)
  if (selections.some(({ productCategory }) => !productCategory))
    return toast('error', '当前选择的物料当中存在未选择品类的数据')
  if (selections.some(({ productCategory }) => isLocal(productCategory)))
    return toast('error', '请选择平台询价类的产品')
  const bound = await act(() =>
    getMaterialBindChildDemand({ materialsIds: idsOf(selections), projectId: projectDetail.id }),
  )
  if (!bound || !mayOpen()) return undefined
  if (bound.data?.length) return toast('error', isAsked)
  void openDialog(CreateDemand, { selections, projectDetail })
  return undefined
}

/** The poster of a running inquiry nearby ends at the same moment as the inquiry for its materials. */
async function posterFor([first, ...others]: ProjectMaterial[]) {
  if (others.some(({ endTime }) => endTime !== first?.endTime)) return undefined
  const running = { shareType: 2, shareStatus: 1, orgId: useAccount().role?.orgId, page: 1, limit: 100 }
  const { list } = await payload(shareRecordPage(running))
  return list.find(({ endTime }) => endTime === first?.endTime)?.id
}

/** Asks suppliers nearby, and shows the poster by which others can quote, too. */
export async function askNearby(ticks: Ticks<ProjectMaterial>, projectDetail: Project) {
  const mayOpen = markOpening()
  const selections = await tickedNow(ticks, getProjectMaterialsPage)
  if (!selections.length) return
  const show = (shareId?: number) => shareId && openDialog(ShareDialog, { shareId, projectDetail })
  if (selections.some(({ isEnquiryStatus }) => isEnquiryStatus)) {
    // Whoever asked may never have seen it: the answer was lost.
    const poster = await posterFor(selections).catch(() => undefined)
    if (!mayOpen()) return
    if (poster) void show(poster)
    else toast('error', isAsked)
    return
  }
  const checked = await act(() => checkLocalMaterials({ materialsIds: idsOf(selections).join() }))
  if (!checked || !mayOpen()) return
  const inquiryType = checked.data as QuoteType
  void openDialog(LocalInquiry, { selections, projectDetail, inquiryType }).then(show)
}
