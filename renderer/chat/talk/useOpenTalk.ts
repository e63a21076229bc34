import { proxyRefs, ref, shallowRef } from 'vue'
import type { ChatPartner } from '@/core/bus'
import { payload } from '@/core/request'
import { getGroupInfoByIds } from '@/services/accountImApi'
import { useConversations } from '@/session/conversations'
import { isSame, type Talk } from './talk'
import { useConsultation } from './useConsultation'
import { useHistory } from './useHistory'
import { useMembers } from './useMembers'
import { useProject } from './useProject'
import { useSending } from './useSending'

/** The conversation that the message centre shows, and what stands beside it. */
export function useOpenTalk() {
  const conversations = useConversations()
  const talk = shallowRef<Talk>()
  const panels = ref({ members: true, consulted: false, tasks: false })
  /** The tab that the consulted item is shown on: a new record for every wish, also for the same tab. */
  const consultedTab = shallowRef<{ tab: 0 | 1 }>({ tab: 0 })
  /** Another number makes the panel of the members anew. */
  const opening = ref(0)

  const history = useHistory()
  const { isAdmin, withSender } = useMembers(talk)
  const sending = useSending((message, to) => {
    if (isSame(to, talk.value)) history.add([message])
    void conversations.refresh().catch(console.error)
  })
  const { project, groupProject, look: lookForProject, lookAhead, introduce } = useProject(talk, sending.sendProject)
  const { consulted, look: lookForConsulted } = useConsultation(talk)

  async function showConsulted(wanted: boolean) {
    if (!(await lookForConsulted())) return
    consultedTab.value = { tab: 0 }
    const { noteId, serviceMarketId } = consulted.value
    if (wanted || noteId || serviceMarketId) panels.value.consulted = true
  }

  /** Shows a conversation of the list or a group. Opened again, it keeps what is shown of it. */
  function open(next: Talk) {
    opening.value++
    Object.assign(panels.value, { consulted: false, tasks: false })
    const isOther = !isSame(next, talk.value)
    talk.value = next
    if (isOther) {
      void history.begin(next)
      if (next.conversationType === 3) void showConsulted(false)
    }
    void lookForProject(next)
  }

  /** Shows the conversation with somebody who may not have been talked with yet. */
  async function openPrivate({ projectId, pictures = [], ...user }: ChatPartner) {
    const next: Talk = {
      conversationType: 1,
      targetId: user.rongCloudUid,
      name: user.nickname,
      portraitUri: user.portraitUri,
      lxuUid: user.lxuUid,
    }
    talk.value = next
    void history.begin(next)
    if (projectId) await introduce(next, projectId)
    for (const picture of pictures) if (!(await sending.sendPicture(next, picture))) break
  }

  async function openGroup(id: number | string) {
    const [group] = await payload(getGroupInfoByIds([id]))
    if (group) open({ ...group, conversationType: 3, targetId: group.id })
  }

  function close() {
    talk.value = undefined
    void history.begin()
  }

  function toggleMembers() {
    panels.value.members = !panels.value.members
    panels.value.consulted = false
  }
  async function toggleConsulted() {
    const wasShown = panels.value.consulted
    panels.value = { members: false, consulted: false, tasks: false }
    if (!wasShown) await showConsulted(true)
  }
  const toggleTasks = () => (panels.value = { members: false, consulted: false, tasks: !panels.value.tasks })

  /** What a card in the conversation is about, whatever the group itself consults. */
  function lookGood(productId?: number, lxuUid?: number) {
    consulted.value = { ...consulted.value, productId, lxuUid }
    showOnTab(0)
  }
  function lookOrder(orderId?: string, lxuUid?: number) {
    consulted.value = { ...consulted.value, orderIdList: orderId ? [orderId] : [], lxuUid }
    showOnTab(1)
  }
  function showOnTab(tab: 0 | 1) {
    consultedTab.value = { tab }
    panels.value.consulted = true
  }

  return proxyRefs({
    talk,
    panels,
    opening,
    isAdmin,
    withSender,
    project,
    groupProject,
    consulted,
    consultedTab,
    history,
    ...sending,
    open,
    openPrivate,
    openGroup,
    close,
    lookAhead,
    toggleMembers,
    toggleConsulted,
    toggleTasks,
    lookGood,
    lookOrder,
  })
}

export type OpenTalk = ReturnType<typeof useOpenTalk>
