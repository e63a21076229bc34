import { beforeEach, expect, test, vi } from 'vitest'
import type { ShowFlatProject } from '#contract/records/project'
import { changesOf } from '@/core/forms/changes'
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
    await Promise.resolve()
    // What is left out stays.
    if (answer.code === 200) stored = { ...stored, ...JSON.parse(JSON.stringify(flat)) }
    return answer
  })

test('a save changes what was typed, and leaves what a colleague has stored meanwhile', async () => {
  stored = { ...read, style: '侘寂', assistList: [...read.assistList, { lxuUid: 2 }] as ShowFlatForm['assistList'] }
  await save({ name: '听雨' })
  expect(stored).toMatchObject({ name: '听雨', style: '侘寂', assistList: [{ lxuUid: 1 }, { lxuUid: 2 }] })
})

test('members and files go out only when they were changed here: a colleague may be changing them', async () => {
  const store = vi.fn(async () => ({ code: 200 }))
  const sent = async (mine: Partial<ShowFlatForm>) => {
    await storeFlat({ ...read, ...mine }, changesOf(read, { ...read, ...mine }), store)
    const [flat] = vi.mocked<(flat: object) => unknown>(store).mock.lastCall!
    return Object.entries(flat).flatMap(([name, value]) => (/List$|Ids$/.test(name) && value ? name : []))
  }
  expect(await sent({ name: '听雨' })).toEqual([])
  expect(await sent({ assistList: [] })).toEqual(['assistList', 'projectAssistsIds'])
  expect(await sent({ picList: [{ name: '客厅', url: '/1.png', type: 2 }] })).toEqual(['picList'])
})

test('of two saves at once the second begins with what the first has left, also when that was refused', async () => {
  await Promise.all([save({ name: '听雨' }), save({ remark: '无' }, { code: 500 }), save({ style: '侘寂' })])
  expect(stored).toMatchObject({ name: '听雨', style: '侘寂', remark: '' })
})
