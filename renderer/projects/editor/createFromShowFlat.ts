import type { ShowFlatProject } from '#contract/records/project'
import { orTell } from '@/core/forms/act'
import { toPage } from '@/core/lists/page'
import { found } from '@/core/request'
import { sameId } from '@/core/values/ids'
import { queryHouse } from '@/services/forCodReqApi'
import { modeRoomProjectDetail, modeRoomQueryHouseDetail } from '@/services/modeRoomApi'
import { useCompanion } from '@/session/companion'
import { useHandover } from '@/session/pages/handover'
import { markOpening } from '@/session/pages/markWish'
import { router } from '@/session/pages/router'
import { cityOf, type CopiedShowFlat } from './projectForm'

type Chosen = Pick<ShowFlatProject, 'id' | 'houseId'>

/** Hands a show flat to a screen that lists projects, whose form it fills. */
export async function createFromShowFlat(chosen: Chosen, screen: string) {
  const mayOpen = markOpening()
  const flat = await orTell(copied(chosen))
  if (!flat || !mayOpen()) return
  useHandover().setitemInfo(flat)
  useCompanion().setVnVersion(flat.version || '1.1')
  await router.push({ path: screen, query: { download: 1 } })
}

async function copied({ id, houseId = 0 }: Chosen): Promise<CopiedShowFlat> {
  const flat = await found(modeRoomProjectDetail(id))
  const { rows } = toPage(await queryHouse({ page: 1, limit: 999 }))
  const estate = rows.find((estate) => sameId(estate.id, houseId))
  return {
    ...flat,
    detailAddress: estate?.address ?? flat.detailAddress,
    city: cityOf(estate ?? flat),
    projectProperty: (await modeRoomQueryHouseDetail({ id: houseId }))?.data?.name ?? '',
    houses_code: flat.code,
    srcProjectId: id,
    srcDesignerUid: flat.lxuUid,
  }
}
