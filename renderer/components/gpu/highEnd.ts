/**
 * Judges a graphics adapter by its name alone: the lowercased name must contain rtx, arc or an rx
 * number from 6000 up, and also match one of the patterns.
 */
const boards = ['rog\\s*strix', 'tuf\\s*gaming', 'gaming\\s*x\\s*trio', 'suprim', 'aorus', 'gaming\\s*oc'].join('|')

const strongModels = [
  /rtx\s*20(70?\s*super|80|90)/,
  /rtx\s*[345]0(60|70|80|90)/,
  /rtx\s[4-90]\d{3}/,
  /rx\s*67(00|50|90)\s*xt/,
  /rx\s*6[89](00|50)/,
  /rx\s*7[89]\d0/,
  /arc\s*a770/,
  new RegExp(`(${boards})\\s*(rtx|rx)\\s*(30|40|67|68|69|78|79)`),
]

/** Whether a graphics adapter of this name can show projects on this computer. */
export function isHighEndGPU(name: string) {
  const model = name.toLowerCase()
  // Without four digits after rx this is NaN, which fails the comparison: "rx 580" ends here.
  const radeon = Number(/rx\s*(\d{4})/.exec(model)?.[1])
  return (/rtx|arc/.test(model) || radeon >= 6000) && strongModels.some((strong) => strong.test(model))
}

export const advice = ['最低推荐配置:2070及以上', '建议配置:4060 12G及以上']
