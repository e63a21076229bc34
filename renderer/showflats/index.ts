import type { ShowFlatProject } from '#contract/records/project'
import { notBuiltYet } from '@/components/states/notBuiltYet'

/** The house type that a new show flat is for. */
export interface ChosenHouseType {
  house_Id: number
  houseName: string
  cityCodeName: string
  houseTypeId: number
  houseTypeName: string
}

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

/**
 * Creates, edits and reviews a show flat. `mode` tells where it was opened from: -1 new, 0 to 4 the user's list of that
 * status, 2.1 the market, 3.1 a downloaded one, 4.1 the review, 10 taking part. The slot `back` holds a way back of the
 * host's own.
 */
export const ShowFlatEditor = notBuiltYet<{
  flat?: ShowFlatProject
  preset?: ChosenHouseType
  mode: -1 | 0 | 1 | 2 | 2.1 | 3 | 3.1 | 4 | 4.1 | 10
  scene?: 'circle' | 'circleLibrary'
  /** It was saved: the list of this status holds it now. */
  onDone?: (done: { status: number }) => unknown
  onBack?: () => unknown
}>('楼盘数字板房')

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
