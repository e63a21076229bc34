import { proxyRefs, ref, shallowRef } from 'vue'
import { bus, type ChatPartner } from '@/core/bus'
import { toPage } from '@/core/lists/page'
import { getGroupInfoByIds } from '@/services/accountImApi'
import { useConversations } from '@/session/conversations'
import { markWish } from '@/session/pages/markWish'
import { isSame, type Talk } from './talk'
import { useHistory } from './useHistory'
import { useMembers } from './useMembers'
import { useProject } from './useProject'
import { useSending } from './useSending'
import { useSidePanels } from './useSidePanels'
import { useUploadedPictures } from './useUploadedPictures'

/** The conversation that the message centre shows, and what stands beside it. */
export function useOpenTalk() {
  const conversations = useConversations()
  const talk = shallowRef<Talk>()
  /** Another number makes the panel of the members anew. */
  const opening = ref(0)

  const history = useHistory()
  const { isAdmin, withSender } = useMembers(talk)
  // By then the page may have been left, and opened anew.
  const sending = useSending((message) => {
    bus.emit('messageSent', message)
    void conversations.refresh().catch(console.error)
  })
  const pictures = useUploadedPictures(sending.sendPicture)
  const { project, groupProject, look: lookForProject, lookAhead, introduce } = useProject(talk, sending.sendProject)
  const { showConsulted, ...side } = useSidePanels(talk)

  /** Shows a conversation of the list or a group. Opened again, it keeps what is shown of it. */
  function open(next: Talk) {
    markWish()
    opening.value++
    Object.assign(side.panels.value, { consulted: false, tasks: false })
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
      name: user.nickname ?? '',
      portraitUri: user.portraitUri,
      lxuUid: user.lxuUid,
    }
    markWish()
    talk.value = next
    void history.begin(next)
    if (projectId) await introduce(next, projectId)
    for (const picture of pictures) if (!(await sending.sendPicture(next, picture))) break
  }

  async function openGroup(id: number | string) {
    const isWanted = markWish()
    const [group] = toPage(await getGroupInfoByIds([id])).rows
    if (group && isWanted()) open({ ...group, conversationType: 3, targetId: group.id })
  }

  function close() {
    markWish()
    talk.value = undefined
    void history.begin()
  }

  return proxyRefs({
    talk,
    opening,
    isAdmin,
    withSender,
    project,
    groupProject,
    history,
    ...sending,
    ...pictures,
    ...side,
    open,
    openPrivate,
    openGroup,
    close,
    lookAhead,
  })
}

export type OpenTalk = ReturnType<typeof useOpenTalk>
