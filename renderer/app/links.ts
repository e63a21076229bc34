import { watch } from 'vue'
import { toast } from '@/core/prompts'
import { payload } from '@/core/request'
import { storage } from '@/core/storage'
import { idOf, sameId } from '@/core/values/ids'
import { modeRoomProjectDetail } from '@/services/modeRoomApi'
import { projectDetail } from '@/services/projectApi'
import { chatWith, openGroupChat } from '@/session/chats'
import { isShowFlat, useCurrentProject } from '@/session/currentProject'
import { useHandover } from '@/session/pages/handover'
import { openWith, router } from '@/session/pages/router'
import { interrupted } from '@/session/signIn/signOut'

/** The companion client leads the user here by `lxu://` links: to a screen, with the project to work on, or to a chat. */
type Link = Partial<Record<string, string>>

/** Values stay as they are: who writes the links doesn't encode them. */
function parseLink(address: string): Link {
  const pairs = (address.split('?')[1] ?? '').split('&').map((pair) => pair.split('='))
  return Object.fromEntries(pairs.filter(([name]) => name).map(([name, value]) => [name, value ?? '']))
}

/** Another start of the program handed its arguments to this one. `renew` makes the shown screen anew. */
export async function followSecondStart(started: string[], renew: () => void) {
  if (!(await isUncovered())) return
  const address = started.at(-1) ?? ''
  if (!address.includes('lxu://') || !address.includes('?')) return
  const link = parseLink(address)
  if (link.path) await openScreen(link.path, link, renew)
  else await openChat(link)
}

/** While the sign-in covers the work, links wait for whose work it is. Anybody else has no use for them. */
async function isUncovered() {
  const whose = interrupted.value
  if (!whose) return true
  await new Promise((over) => watch(interrupted, over, { once: true }))
  return storage.text('lxuUid') === whose
}

/** The link that this program was started with stands in the window's address. A reload must not follow it again. */
export async function followStart() {
  const { t, ...link } = parseLink(location.search)
  if (!link.receiverId) return
  history.replaceState(history.state, '', `${location.pathname}?t=${t ?? ''}${location.hash}`)
  if (link.path) await router.push({ path: link.path, query: link })
  else await openChat(link)
}

async function openScreen(path: string, link: Link, renew: () => void) {
  await openWith({ path, query: link }, () => {
    if (link.dpro_id) void workOn(idOf(link.dpro_id)).catch(() => undefined)
    if (/goodsDetail|buyMaterial/.test(path)) {
      const { setRoutePath, setRouteParams } = useHandover()
      setRoutePath(path.replace('/chat', ''))
      setRouteParams(link)
    }
    renew()
  })
}

let latest = 0

/** Makes a project the current one, here and for the services, unless another one was chosen since. */
async function workOn(projectId: number) {
  const own = ++latest
  const project = useCurrentProject()
  const former = project.dpro_id
  const type = isShowFlat(projectId) ? 3 : 1
  const [remembered, detail] = await Promise.allSettled([
    project.setCurrentProject({ projectId, type }),
    isShowFlat(projectId) ? payload(modeRoomProjectDetail(projectId)) : payload(projectDetail(projectId)),
  ])
  if (own !== latest || project.dpro_id !== former) return
  const isTaken = remembered.status === 'fulfilled' && remembered.value?.code === 200
  if (isTaken && detail.status === 'fulfilled') project.setDproInfo({ ...detail.value, type })
  // The services may have taken up the link before this one.
  else await project.getCurrentProject()
}

async function openChat({ receiverId, srcLxuUid, msgType, projectId }: Link) {
  if (!receiverId || !storage.text('cookie')) return
  if (!sameId(srcLxuUid, storage.text('lxuUid'))) {
    toast('info', '请切换到相同账号')
    return
  }
  const handover = useHandover()
  handover.ishuijing = true
  const opening = {
    group: () => openGroupChat(receiverId),
    single: () => chatWith(receiverId, { projectId }),
  }[msgType ?? '']
  const isOpen = await opening?.().catch(() => false)
  if (!isOpen) handover.ishuijing = false
}
