/*
 * Takes useStoredFiles through two refused saves, a successful one and a fresh reading of the
 * project, with the service calls mocked. It compares what was sent with what the user sees, as
 * the two differ while a colleague's file is known only to the service.
 */
import { effectScope, nextTick, shallowRef } from 'vue'
import { expect, test, vi } from 'vitest'
import type { ProjectFile } from '#contract/records/project'
import { queryClient } from '@/core/queryClient'
import { projectDetail, updateProjectAttachments } from '@/services/projectApi'
import type { ProjectDetailRecord } from '../../detailsData'
import { useStoredFiles } from './storedFiles'

vi.mock('@/core/prompts', () => ({ toast: vi.fn() }))
vi.mock('../../editor/projectToSave', () => ({ saveProject: vi.fn() }))
vi.mock('@/services/projectApi', async (original) => ({
  ...(await original<object>()),
  projectDetail: vi.fn(),
  updateProjectAttachments: vi.fn(),
}))

const file = (name: string): ProjectFile => ({ name, url: `/${name}`, type: 1 })
/**
 * materialList is left out on purpose, so that the body sent later shows it filled in as an empty
 * list.
 */
const holding = (...names: string[]) =>
  ({ id: 5, attachmentList: names.map(file), picList: [file('of a colleague')] }) as ProjectDetailRecord

test('changes are made to what others have left; only what was added waits for the next one when it was refused', async () => {
  const shown = shallowRef(holding('a', 'b'))
  // The scope collects the watcher and computed values, as there is no component to own them.
  const files = effectScope().run(() => useStoredFiles(() => shown.value))!
  const names = () => files.of('attachmentList').map(({ name }) => name)
  const sent = () => vi.mocked(updateProjectAttachments).mock.lastCall![0] as ProjectDetailRecord
  vi.mocked(projectDetail).mockImplementation(async () => ({ code: 200, data: holding('a', 'b', 'of a colleague') }))

  // Whoever shows the project reads it anew after each change, which takes its time.
  vi.spyOn(queryClient, 'invalidateQueries').mockImplementation(() => new Promise((read) => setTimeout(read, 10)))
  // One refusal for the removal and one for the addition. The removal is given up after the first,
  // so the second request still holds 'a'.
  vi.mocked(updateProjectAttachments).mockRejectedValueOnce(new Error('offline'))
  vi.mocked(updateProjectAttachments).mockRejectedValueOnce(new Error('offline'))
  await Promise.all([files.remove('attachmentList', file('a')), files.add('attachmentList', [file('d')])])
  expect(sent().attachmentList.map(({ name }) => name)).toEqual(['a', 'b', 'of a colleague', 'd'])
  expect(names()).toEqual(['a', 'b', 'd'])

  vi.mocked(updateProjectAttachments).mockResolvedValue({ code: 200 })
  // The refused 'd' is sent along, ahead of 'c', because edits are applied in the order they were
  // made.
  await files.add('attachmentList', [file('c')])
  expect(sent().attachmentList.map(({ name }) => name)).toEqual(['a', 'b', 'of a colleague', 'd', 'c'])
  // What is left out would be gone.
  expect(sent()).toMatchObject({ id: 5, materialList: [], picList: [file('of a colleague')] })

  shown.value = holding('b', 'c')
  // The watcher that drops stored edits runs only after the change. 'd' must not come back, since
  // the project as read anew no longer has it.
  await nextTick()
  expect(names()).toEqual(['b', 'c'])
})
