import type { Estate, EstateInfo, HouseType } from './records/estate'

/** An estate as any of the services gives it: they name its house types differently. */
type AnyEstate = Partial<Pick<Estate, 'baseInfo' | 'spec' | 'decorationStandard' | 'atlasImageUrl' | 'houseTypes'>> & {
  estateDictHouseTypes?: HouseType[] | null
}

export const decorationNames: Record<string, string> = { 1: '毛坯', 2: '精装' }

/** Whoever shows an estate reads it here, so that all show what was entered. */
export function readEstate(estate: AnyEstate) {
  const { spec = '', ...info } = parsed(estate.baseInfo)
  // The form keeps the standard among the other facts, older records in a field of its own.
  const standards = [estate.decorationStandard, info.decoration_standard].map(String)
  return {
    info,
    spec: estate.spec ?? spec,
    /** 1 bare, 2 finished, or empty. */
    decoration: standards.find((standard) => standard in decorationNames) ?? '',
    /** The same picture twice would be taken out twice. */
    album: [...new Set((estate.atlasImageUrl ?? '').split(',').filter(Boolean))],
    houseTypes: [estate.houseTypes, estate.estateDictHouseTypes].find((types) => types?.length) ?? [],
  }
}

/** Areas are typed freely, such as "120-130". What is made for such a home has the first figure. */
export const areaOf = (type?: Pick<HouseType, 'area'>) =>
  Number(/\d+(\.\d+)?/.exec(String(type?.area ?? ''))?.[0] ?? 0) || ('' as const)

function parsed(text?: string): Partial<EstateInfo & { spec: string }> {
  try {
    return (JSON.parse(text || '{}') as Partial<EstateInfo> | null) ?? {}
  } catch {
    return {}
  }
}
