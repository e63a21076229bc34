// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import type { GroupMember } from '#contract/records/chat'
import { groupMembers } from '@/services/accountImApi'
import GroupPanel from './GroupPanel.vue'

vi.mock('@/services/accountImApi')

test('the members of a group are shown and searched, also when one has no nickname', async () => {
  // The first user has no nickname, so the search below also has to get past an undefined name.
  const users = [{ lxuUid: 1 }, { lxuUid: 2, nickname: '书瑶' }, { lxuUid: 3, nickname: '明远' }]
  const data = users.map((user) => ({ role: 1, user }) as GroupMember)
  vi.mocked(groupMembers).mockResolvedValue({ code: 200, data })
  const group = { conversationType: 3, targetId: '7', name: '云栖里' } as const
  const panel = mount(GroupPanel, { props: { group, isAdmin: false, filter: { group: '', userName: '' } } })
  const members = () => panel.findAll('[title=发消息]').map((member) => member.text())
  // The members come from a promise, so the list fills some time after mounting.
  await vi.waitFor(() => expect(members()).toHaveLength(3))
  await panel.get('input').setValue('瑶')
  // The entry's text has 书 in front of the nickname 书瑶, which makes three characters of two.
  expect(members()).toEqual(['书书瑶'])
  panel.unmount()
})
