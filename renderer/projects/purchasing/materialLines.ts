import { materialSize } from '#contract/materials'
import type { ProjectMaterial } from '#contract/records/demand'

const none = '暂无'

/** What is known of a material, line by line. Whoever is to quote for it reads also that there is no specification. */
export function materialLines(material: ProjectMaterial, forSuppliers = false) {
  const lines: [label: string, text: string | number | undefined][] = [
    ['物料名称', material.productName || none],
    ['参考规格', material.attr || (forSuppliers ? none : '')],
    [forSuppliers ? '参考尺寸' : '物料尺寸', materialSize(material)],
    ['意向品牌', material.brand],
    ['面料/材质', material.materials],
    ['意向价格', material.price],
  ]
  return lines.filter(([, text]) => text)
}
