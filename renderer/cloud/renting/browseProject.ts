import type { Project } from '#contract/records/project'
import { askDesktop } from '@/core/desktop/desktop'
import { orTell } from '@/core/forms/act'
import { found } from '@/core/request'
import { cdesignVstart } from '@/services/projectApi'
import { useAccount } from '@/session/account'
import { addressOf } from './cloudWindow'

interface Use {
  /** In milliseconds. */
  playingtime: number
  width: number
  height: number
  /** The payment that it follows. */
  outTradeNo?: string
}

/**
 * Opens the window in which a rented machine shows the project. False when there is no launch id to be had, or when
 * nobody wants it any more.
 */
export async function browseProject(
  { id, code, name }: Pick<Project, 'id' | 'code' | 'name'>,
  use: Use,
  ended?: AbortSignal,
) {
  const user = await orTell(useAccount().ownRecord())
  if (!user) return false
  const asked = { lxuUid: user.lxuUid, name: user.nickname, proId: id, mode: 'release', proName: name }
  const launch = await orTell(found(cdesignVstart(asked)))
  if (!launch || ended?.aborted) return false
  const { outTradeNo, playingtime, width, height } = use
  const url = addressOf('/HMYGame', {
    openId: launch.openId,
    playingtime,
    projectId: id,
    projectCode: code,
    projectName: name,
    width,
    height,
    ...(outTradeNo && { outTradeNo }),
  })
  void askDesktop('open-new-win', {
    url,
    width: 1400,
    height: 800,
    resizable: true,
    fullscreen: true,
    frame: false,
    yun: true,
  })
  return true
}
