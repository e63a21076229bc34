import type { Changes } from '@/core/forms/merging'
import { inTurn } from '@/core/forms/inTurn'
import { found } from '@/core/request'
import type { ApiResponse } from '@/core/response'
import { modeRoomProjectDetail } from '@/services/modeRoomApi'
import { formOf, savedFlat, type ShowFlatForm } from './showFlatForm'

type Stored = ReturnType<typeof savedFlat>

/** Stores a show flat. One that stands is taken as others have left it by then, with what was changed here. */
export async function storeFlat(
  flat: ShowFlatForm,
  changes: Changes<ShowFlatForm>,
  store: (flat: Stored) => Promise<ApiResponse | undefined>,
) {
  const { id, designer } = flat
  if (!id) return store(savedFlat(flat))
  return inTurn(id, async () => {
    const latest = { designer, ...formOf(await found(modeRoomProjectDetail(id))) }
    return store(savedFlat(changes.onto(latest)))
  })
}
