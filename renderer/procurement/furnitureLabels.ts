/** Parameters of furniture and floors, as factories' products keep them. */
const furnitureLabels: Record<string, string | undefined> = {
  type: '类型',
  layingMethod: '铺设方式',
  structure: '结构',
  solidWoodCompositeThickness: '实木复合面层厚度',
  surfaceMaterial: '表层材质',
  surfaceProcess: '表层工艺',
  paint: '漆面',
  coloringMethod: '着色方式',
  buckleType: '扣型',
  woodSpecies: '木种',
  color: '颜色',
  environmentalStandard: '环保标准',
  wearResistance: '耐磨等级',
  paintFilmHardness: '漆膜硬度',
  installationMethod: '安装方式',
}

/** A line for each parameter that has a value. One without a name is shown by its key. */
export const parameterLines = (parameters: Record<string, string | number | null>) =>
  Object.entries(parameters).flatMap(([key, value]) =>
    value || value === 0 ? `${furnitureLabels[key] ?? key}：${value}` : [],
  )
