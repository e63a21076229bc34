// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { taskByDProID } from '@/services/accountImApi'
import ProjectTasks from './ProjectTasks.vue'

vi.mock('@/services/accountImApi')

test('tasks that could not be loaded are not taken for none, and can be asked for again', async () => {
  vi.mocked(taskByDProID).mockRejectedValueOnce(new Error())
  const panel = mount(ProjectTasks, { props: { projectId: 1 } })
  const again = await vi.waitFor(() => panel.get('.el-empty button'))
  expect(panel.text()).not.toContain('暂无待办事项')
  const task = {
    Name: '沙发',
    State: 0,
    Detail: [{ UserName: '书瑶', Time: '2026-03-01', Type: 'Text', Value: '尺寸' }],
  }
  vi.mocked(taskByDProID).mockResolvedValue({ code: 200, data: [task] })
  await again.trigger('click')
  const row = await vi.waitFor(() => panel.get('[aria-expanded]'))
  await row.trigger('click')
  expect(panel.text()).toContain('书瑶')
  panel.unmount()
})
