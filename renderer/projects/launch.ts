import type { Project, ShowFlatProject } from '#contract/records/project'
import { checkGpuSupport } from '@/components/gpu/graphics'
import { askDesktop } from '@/core/desktop/desktop'
import { orTell } from '@/core/forms/act'
import { mustConfirm, toast } from '@/core/prompts'
import { found } from '@/core/request'
import { cdesignVstart, openDirectly } from '@/services/projectApi'
import { useAccount } from '@/session/account'
import { companionBridge, useCompanion } from '@/session/companion'

type Opened = Pick<Project | ShowFlatProject, 'id' | 'name' | 'version'> &
  Partial<Pick<Project, 'lxuUid' | 'createUser'>>

interface Opening {
  /** Who opens it: the signed-in user, or its owner. */
  as?: 'user' | 'owner'
  /** Asks first on a computer with weak graphics. */
  graphics?: boolean
}

/** How long the client takes to show itself: until then its button rests. */
const startTime = 2000

/**
 * Opens a project or show flat in the companion client. What it gives lasts as long as the pressed button has to rest:
 * `<ActButton :act="() => openProject(project)">`.
 */
export async function openProject(
  { id, name, version, ...owner }: Opened,
  { as = 'user', graphics = true }: Opening = {},
) {
  if (graphics && !(await checkGpuSupport())) return
  if (!(await isInstalled(version))) return
  const who = as === 'owner' ? { lxuUid: owner.lxuUid, name: owner.createUser } : await orTell(user())
  if (!who) return
  await start(version, cdesignVstart({ ...who, proId: id, proName: name }))
}

/** Opens a design scheme in the companion client, without making it a project. */
export async function openScheme(projectId: number | string) {
  const version = useCompanion().vnNewVersion
  if (await isInstalled(version)) await start(version, openDirectly({ projectId, platform: 'pc' }))
}

async function user() {
  const { lxuUid, nickname } = await useAccount().ownRecord()
  return { lxuUid, name: nickname }
}

async function isInstalled(version?: string | null) {
  if (await companionBridge.has_companion_exe(version)) return true
  await mustConfirm('首次使用，请点击页面右上角，下载并安装绘境软件')
  return false
}

async function start(version: string | null | undefined, launching: ReturnType<typeof openDirectly>) {
  const launch = await orTell(found(launching))
  if (!launch?.openId) return
  if (await askDesktop('start-companion', { version, openId: launch.openId }))
    await new Promise((shown) => setTimeout(shown, startTime))
  else toast('error', '绘境软件启动失败')
}
