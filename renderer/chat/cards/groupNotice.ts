import type { GroupNotice } from '#contract/records/chat'

/** What happened to a group, as its members read it. */
export function noticeText({ operation, data = {} }: GroupNotice) {
  const names = data.targetUserDisplayNames ?? []
  if (operation === 'Create') return `${data.operatorNickname ?? ''}创建了群聊`
  if (operation === 'Add') return `${names.join('、')}加入了群聊`
  if (operation === 'Kicked') return `${names.join('、')}被移除群聊`
  if (operation === 'Quit') return `"${names[0] ?? ''}" 退出群聊`
  return ''
}
