// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import type { ParentDemand } from '#contract/records/demand'
import { demandRelGetDetail } from '@/services/demandApi'
import { router } from '@/session/pages/router'
import DemandFrame from './DemandFrame.vue'

vi.mock('@/core/prompts', () => ({ toast: vi.fn() }))
vi.mock('@/services/demandApi')
vi.mock('@/services/projectApi')

router.addRoute({ path: '/', component: {} })

test.each([
  ['its page leads back', false, 1],
  ['a drawer says so, and the page behind it stays', true, 0],
])('a demand that has been deleted: %s', async (_, small, steps) => {
  const back = vi.spyOn(router, 'back').mockReset()
  const left = { id: 1, childDemandList: [] as object[] } as ParentDemand
  vi.mocked(demandRelGetDetail).mockResolvedValue({ code: 200, data: left })
  const props = { detailsData: { parentDemandId: 1, childDemandId: 2, small } }
  const demand = mount(DemandFrame, { props, global: { plugins: [router] } })
  await vi.waitFor(() => expect(demand.text()).toContain('需求不存在'))
  expect(back).toHaveBeenCalledTimes(steps)
  demand.unmount()
})
