import { defineAsyncComponent } from 'vue'
import type { ShowFlatProject } from '#contract/records/project'
import { notBuiltYet } from '@/components/states/notBuiltYet'

/** What the market lists; an empty text asks for any. */
export interface ShowFlatFilter {
  code: string
  provinceCode: number | ''
  cityCode: number | ''
  areaCode: number | ''
  /** 1 bare, 2 finished. */
  decorationStandard: 1 | 2 | ''
  /** First and last day of handing over, joined by a comma. */
  dateLimit: string
  orgId: number | ''
  districtId?: number
}

/** The user's own show flats of one status, searched by their number. */
interface OwnShowFlats {
  status: number
  code: string
}

/** Creates, edits and reviews a show flat. Key it by the flat; the slot `back` holds a way back of the host's own. */
export const ShowFlatEditor = defineAsyncComponent(() => import('./editor/ShowFlatEditor.vue'))

/** Changes what the card of a show flat says. */
export const EditShowFlat = notBuiltYet<{ projectDetails: ShowFlatProject; onAnswer?: (saved: true) => unknown }>(
  '编辑楼盘数字板房',
)

export const ShowFlatCards = notBuiltYet<
  OwnShowFlats & { smallType?: boolean; onChanged?: (action?: string) => unknown }
>('楼盘数字板房')

/** Those under review, or published. */
export const ShowFlatReviews = notBuiltYet<OwnShowFlats>('楼盘数字板房')

/** Show flats that projects can begin with. */
export const ShowFlatMarket = notBuiltYet<{ filter: ShowFlatFilter }>('楼盘数字板房')

/** What a user has collected, the signed-in one without `uid`. With a project they can be downloaded into it. */
export const CollectedShowFlats = notBuiltYet<{ uid?: number; projectId?: number; linkDisabled?: boolean }>(
  '收藏的楼盘数字板房',
)
