import type { Role } from '#contract/records/account'
import type { Libraries } from '#contract/records/goods'
import { rightsOf } from '@/session/role'

/**
 * The libraries in the order in which they are shown. The services number them in two ways: `value` where goods are
 * published, `code` where a list of one's own goods is asked for.
 */
export const libraries = [
  { key: 'originalLibrary', label: '原始库', value: '1', code: '0' },
  { key: 'enterpriseLibrary', label: '企业库', value: '2', code: '2' },
  { key: 'brandLibrary', label: '品牌库', value: '3', code: '3' },
  { key: 'publicLibrary', label: '公共库', value: '4', code: '1' },
  { key: 'districtLibrary', label: '商圈库', value: '5', code: '4' },
] as const
export type Library = (typeof libraries)[number]

export const libraryCalled = (label: Library['label']) => libraries.find((library) => library.label === label)!

/** Where goods are listed besides the base library, which holds them all. */
export const listedIn = (goods: Libraries) =>
  libraries
    .filter(({ key }) => key !== 'originalLibrary' && goods[key])
    .map(({ label }) => label)
    .join('、')

/** The libraries that a role may publish goods to; nothing when the role doesn't tell enough. */
export function offeredTo(role: Role | undefined): readonly Library[] | undefined {
  if (!role?.role || !role.districtTypeCode || !role.orgTypeCode) return undefined
  const { isSupplier, inDistrict } = rightsOf(role)
  const without = (...labels: Library['label'][]) => libraries.filter(({ label }) => !labels.includes(label))
  if (['DESIGNER', 'CLOUD_ASSI'].includes(role.role))
    return without(...(isSupplier ? [] : (['品牌库'] as const)), ...(inDistrict ? [] : (['商圈库'] as const)))
  if (role.role === 'INDIVIDUAL_MEMBER') return without('企业库', '品牌库', '商圈库')
  if (role.role === 'SHIZHUANG_GUWEN' && role.orgTypeCode === 'SMALL_STORE') return without('品牌库', '商圈库')
  return libraries
}

/** The libraries whose goods a role sees among its own. */
export function seenBy(role: Role | undefined): readonly Library[] {
  const { isSupplier, inDistrict } = rightsOf(role)
  const isAtHome = role?.role === 'DESIGNER' || role?.role === 'CLOUD_ASSI'
  const seen: Record<Library['label'], boolean> = {
    原始库: true,
    企业库: isAtHome,
    品牌库: isAtHome && isSupplier,
    公共库: true,
    商圈库: isAtHome && inDistrict,
  }
  return libraries.filter(({ label }) => seen[label])
}
