import type { Region } from '#contract/records/platform'
import type { Project } from '#contract/records/project'
import { pathTo } from '@/components/regions/regions'

/** Province, city and district of a project. Those that the regions don't know are left empty. */
export const regionNames = (tree: Region[], { provinceCode, cityCode, areaCode }: Project) =>
  [provinceCode, cityCode, areaCode].map((code) => pathTo(tree, code).at(-1)?.name ?? '')
