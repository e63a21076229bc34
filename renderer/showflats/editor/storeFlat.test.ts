/*
 * Checks that saving a show flat puts only the changed fields onto what is stored by then. The
 * mocked detail call serves `stored`, and `save` writes back into it, so a test plays the
 * colleague by setting `stored` first and reads the outcome there.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { ShowFlatProject } from '#contract/records/project'
import { changesOf } from '@/core/forms/merging'
import { modeRoomProjectDetail } from '@/services/modeRoomApi'
import { formOf, type ShowFlatForm } from './showFlatForm'
import { storeFlat } from './storeFlat'

vi.mock('@/services/modeRoomApi', () => ({ modeRoomProjectDetail: vi.fn() }))

const read = formOf({ id: 5, name: '样板间', style: '', assistList: [{ lxuUid: 1 }] } as unknown as ShowFlatProject)
let stored: ShowFlatForm
beforeEach(() => {
  stored = read
  vi.mocked(modeRoomProjectDetail).mockImplementation(async () => ({
    code: 200,
    data: stored as unknown as ShowFlatProject,
  }))
})
const save = (mine: Partial<ShowFlatForm>, answer = { code: 200 }) =>
  storeFlat({ ...read, ...mine }, changesOf(read, { ...read, ...mine }), async (flat) => {
    // Storing takes a moment, so saves that didn't wait their turn would overlap here.
    await Promise.resolve()
    // What is left out is gone.
    if (answer.code === 200) stored = JSON.parse(JSON.stringify(flat))
    return answer
  })

test('a save changes what was typed, and leaves what a colleague has stored meanwhile', async () => {
  const assistList = [...read.assistList, { lxuUid: 2 }] as ShowFlatForm['assistList']
  const picList = [{ name: '客厅', url: '/1.png', type: 2 as const }]
  stored = { ...read, style: '侘寂', assistList, picList }
  await save({ name: '听雨' })
  // The ids follow the merged list: 1 was read, 2 came from the colleague.
  expect(stored).toEqual({ ...read, name: '听雨', style: '侘寂', assistList, projectAssistsIds: [1, 2], picList })
  // Only a new one begins with that.
  expect(stored).not.toHaveProperty('price')
})

test('of two saves at once the second begins with what the first has left, also when that was refused', async () => {
  // The refused save leaves `stored` alone, so the third still finds the first one's name, and the
  // description stays empty.
  await Promise.all([save({ name: '听雨' }), save({ description: '无' }, { code: 500 }), save({ style: '侘寂' })])
  expect(stored).toMatchObject({ name: '听雨', style: '侘寂', description: '' })
})
