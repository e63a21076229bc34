import { toPage } from '@/core/lists/page'
import type { PageWish } from '@/core/lists/question'
import type { ApiResponse } from '@/core/request'

export interface Flat {
  id: number
  name: string
  estate: string
  designer: string
  area: number
  status: string
  cover: string
  recommended?: boolean
}

const estates = ['万科·星海湾', '保利天悦', '龙湖·春江彼岸', '华润橡树湾', '绿城·桂语江南']
const styles = ['现代简约', '新中式', '奶油风', '意式轻奢', '原木日式']
const designers = ['陈思远', '林晓薇', '周子衡', '吴佳怡', '赵明哲']
const statuses = ['已发布', '草稿', '待审核', '已驳回']

export const flats: Flat[] = Array.from({ length: 5000 }, (_, index) => ({
  id: index + 1,
  name: `${styles[index % 5]!}${3 + (index % 3)}室2厅样板间`,
  estate: estates[(index * 3) % 5]!,
  designer: designers[(index * 7) % 5]!,
  area: 89 + ((index * 13) % 90),
  status: statuses[index % 7 ? 0 : index % 4]!,
  cover: `hsl(${(index * 47) % 360} 32% 78%)`,
}))

/** A service as the pieces meet it: slow, empty, out of order, or simply answering. */
export const service = {
  async full({ page, limit, name = '', status = '' }: PageWish & { name?: string; status?: string }) {
    await new Promise((done) => setTimeout(done, 250))
    const found = flats.filter((flat) => flat.name.includes(name) && (!status || flat.status === status))
    return { data: { list: found.slice((page - 1) * limit, page * limit), total: found.length } }
  },
  empty: async () => ({ data: { list: [] as Flat[], total: 0 } }),
  failed: async () => ({ code: 198, message: '样板间服务正在维护，请稍后再试' }),
  loading: () => new Promise<undefined>(() => {}),
}
export type State = keyof typeof service

/** The first record of a list in that state; of an empty one, a record without any values. */
export async function readFlat(state: State): Promise<ApiResponse<Partial<Flat>>> {
  const answer = await service[state]({ page: 1, limit: 1 })
  return answer && 'code' in answer ? answer : { code: 200, data: toPage<Flat>(answer).rows[0] ?? {} }
}

const answer = async () => {
  await new Promise((done) => setTimeout(done, 400))
  return { code: 200 }
}
export async function flatDetail(id: number) {
  await answer()
  return { code: 200, data: flats.find((flat) => flat.id === id)! }
}
let last = flats.length
/** Takes flats whole, as most services do; without an id it is a new one. */
export async function saveFlat(flat: Partial<Flat>) {
  await answer()
  const place = flats.findIndex(({ id }) => id === flat.id)
  // The first name of the list is taken, as a service would say it.
  if (flat.name === flats[0]!.name && flat.name !== flats[place]?.name) return { code: 198, message: '名称已存在' }
  if (place >= 0) flats[place] = flat as Flat
  else flats.unshift({ ...flats[0]!, status: '草稿', ...flat, id: ++last })
  return { code: 200 }
}
/** Flats with a number that ends on 3 can't be recommended. */
export async function recommendFlat(id: number, recommended: boolean) {
  await answer()
  if (id % 10 === 3) return { code: 198, message: '样板间尚未通过审核' }
  const place = flats.findIndex((flat) => flat.id === id)
  flats[place] = { ...flats[place]!, recommended }
  return { code: 200 }
}
export async function removeFlat(id: number) {
  flats.splice(
    flats.findIndex((flat) => flat.id === id),
    1,
  )
  return answer()
}
