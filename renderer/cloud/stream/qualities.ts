export interface Quality {
  id: number | string
  name?: string
  resolution?: string
}

/** What can be chosen until the provider tells what there is. */
export const usualQualities: Quality[] = [
  { id: 1, name: '超清', resolution: '1920*1080' },
  { id: 2, name: '高清', resolution: '1920*1080' },
  { id: 3, name: '标清', resolution: '1280*720' },
  { id: 4, name: '流畅', resolution: '1280*720' },
  { id: 33, name: '超清_1', resolution: '1920*1080' },
  { id: 34, name: '高清_2', resolution: '1920*1080' },
  { id: 30, name: '自定义', resolution: '1920*1080' },
]

/** The provider's list. What it leaves out of an entry is taken from the one known by the same id. */
export const mergeQualities = (known: Quality[], told: Quality[]) =>
  told.map((quality) => ({ ...known.find(({ id }) => Number(id) === Number(quality.id)), ...quality }))
