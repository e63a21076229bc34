import { useQuery } from '@tanstack/vue-query'
import { computed } from 'vue'
import type { ChatConversation, ConversationType } from '#contract/records/chat'
import { answerOf } from '@/core/answers'
import { queryClient } from '@/core/queryClient'
import { getGroupInfoByIds, getUserInfoList } from '@/services/accountImApi'
import { useConversations } from '@/session/conversations'
import type { Talk } from './talk'

export type ListedTalk = ChatConversation & Talk

/** The user's conversations by the names of their partners and groups. */
export function useTalks() {
  const conversations = useConversations()
  /** In one order, whoever wrote last: the same partners are the same question. */
  const targets = (type: ConversationType) =>
    conversations.list
      .filter(({ conversationType }) => conversationType === type)
      .map(({ targetId }) => targetId)
      .sort()
  const named = <Reply>(
    ask: (ids: string[]) => ReturnType<typeof answerOf<Reply, [string[]]>>,
    type: ConversationType,
  ) =>
    useQuery(
      computed(() => {
        const ids = targets(type)
        return { ...ask(ids), enabled: ids.length > 0, placeholderData: (before: unknown) => before as never }
      }),
      queryClient,
    )
  const users = named((ids) => answerOf(getUserInfoList, ids), 1)
  const groups = named((ids) => answerOf(getGroupInfoByIds, ids), 3)

  return computed(() => {
    const userBy = new Map(users.data.value?.map((user) => [user.rongCloudUid, user]))
    const groupBy = new Map(groups.data.value?.map((group) => [group.id, group]))
    return conversations.list.map((conversation): ListedTalk => {
      const { conversationType, targetId } = conversation
      if (conversationType === 3) {
        const { name = '', portraitUri = '', projectId } = groupBy.get(targetId) ?? {}
        return { ...conversation, name, portraitUri, projectId }
      }
      const { nickname = '', portraitUri = '', lxuUid } = userBy.get(targetId) ?? {}
      return { ...conversation, name: nickname, portraitUri, lxuUid }
    })
  })
}
