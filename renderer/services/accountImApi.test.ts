// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { storage } from '@/core/storage'
import { recordingServices } from '@/core/testing/recordingServices'
import { taskByDProID } from './accountImApi'

test('the task service is asked for until its address is known, then asked directly', async () => {
  // Read anew for each answer, so the test can change what the project service says between two
  // calls.
  let message = 'none yet'
  const services = await recordingServices(() => ({ body: { code: 200, message } }))
  const request = vi.fn<DesktopBridge['request']>()
  window.desktop = { endpoints: services.endpoints, request } as unknown as DesktopBridge
  storage.setText('cookie', 'im')

  await expect(taskByDProID({ DProID: 5 })).rejects.toThrow('no task service')
  // Ends in `?project=`, so the id that is appended arrives as the query value checked below.
  message = `${services.endpoints.production.IM}/tasks?project=`
  await taskByDProID({ DProID: 5 })
  await taskByDProID({ DProID: 6 })
  services.close()

  const tasks = services.calls.filter(({ path }) => path === '/tasks').map(({ query }) => query.project)
  expect(tasks).toEqual(['5', '6'])
  // Two questions for the address, the first answered without one, and two for tasks: the second
  // task call reuses the address.
  expect(services.calls).toHaveLength(4)
  // Asked once only: the failed try throws before it gets to the desktop, and later calls skip
  // that step.
  expect(request.mock.calls).toEqual([['task-service', { authCookie: 'im' }]])
})
