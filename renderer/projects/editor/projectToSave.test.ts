import { expect, test, vi } from 'vitest'
import type { Region } from '#contract/records/platform'
import type { Project } from '#contract/records/project'
import { blankForm, cityText, type CopiedShowFlat, formOf, formOfShowFlat, savedProject } from './projectForm'
import { changedProject, newProject } from './projectToSave'

vi.mock('@/session/account', () => ({ useAccount: () => ({ userInfo: { lxuUid: 7 } }) }))
vi.mock('@/session/companion', () => ({ useCompanion: () => ({ vnVersion: '1.1' }) }))

const region = (cityId: number, name: string, child: Region[] = []): Region => ({ id: cityId, cityId, name, child })
const regions = [region(33, '浙江省', [region(3301, '杭州市', [region(330106, '西湖区')])])]
const assistant = { lxuUid: 3955, realName: '云助理' } as Project['assistList'][0]

test.each([
  [[33, 3301, 330106], '33,3301,330106'],
  [['33', '3301', ''], '33,3301,'],
  [[33, null, undefined], '33,,'],
  [[0, 3301, 330106], ''],
  [[undefined, 3301], ''],
  [[], ''],
])('the codes %j are sent as "%s"', (codes, text) => expect(cityText(codes)).toBe(text))

test('a new project has an address, the common assistants and its designer', () => {
  const form = { ...blankForm, name: '林间小屋', city: [33, 3301, 330106], detailAddress: '文三路1号' }
  expect(newProject(form, regions, [assistant])).toMatchObject({
    name: '林间小屋',
    city: '33,3301,330106',
    geoName: '浙江省杭州市西湖区文三路1号',
    geoId: 330106,
    projectAssistsIds: [3955],
    designerId: 7,
    version: '1.1',
  })
  expect(newProject(blankForm, regions, [])).toMatchObject({ city: '', geoName: '', geoId: '' })
})

test('a copied show flat brings its files and where it came from', () => {
  const flat = { name: 'A户型', city: [33, 3301, 330106], materialList: [{ name: '沙发' }], srcProjectId: 1_000_002 }
  const form = formOfShowFlat(flat as CopiedShowFlat)
  expect(newProject(form, regions, [assistant], flat as CopiedShowFlat)).toMatchObject({
    name: 'A户型',
    type: 9,
    city: '33,3301,330106',
    srcProjectId: 1_000_002,
    id: '',
    status: 0,
    materialList: [{ name: '沙发' }],
    projectAssistsIds: [3955],
  })
})

test('a change keeps what the form does not show', () => {
  const address = { provinceCode: 33, cityCode: 3301, geoName: '西湖边' }
  const delivered = { originallyDeliveryLxuId: 9 }
  const contents = { description: '朝南', assistList: [assistant], picList: [{ name: '客厅' }] }
  const project = { id: 5, name: '旧', status: 1, ...address, ...delivered, ...contents } as Project
  const renamed = changedProject({ ...formOf(project), name: '新' }, project, regions)
  expect(renamed).toMatchObject({ id: 5, name: '新', status: 1, city: '33,3301,' })
  expect(renamed).toMatchObject({ geoName: '西湖边', deliveredUid: '' })
  expect(renamed).toMatchObject({ ...contents, projectAssistsIds: [3955] })
  expect(savedProject({ ...project, cityCode: undefined, areaCode: 330106 }).city).toBe('33,,330106')

  const moved = changedProject({ ...formOf(project), detailAddress: '文三路1号' }, project, regions)
  expect(moved.geoName).toBe('浙江省杭州市文三路1号')
  const elsewhere = changedProject({ ...formOf(project), city: [33, 3301, 330106] }, project, regions)
  expect(elsewhere.geoName).toBe('浙江省杭州市西湖区')
})
