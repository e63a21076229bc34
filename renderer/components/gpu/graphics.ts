import { h } from 'vue'
import { askDesktop } from '@/core/desktop/desktop'
import { ask } from '@/core/prompts'
import { storage } from '@/core/storage'
import { advice, isHighEndGPU } from './highEnd'
import WeakGraphics from './WeakGraphics.vue'

/** Finds out what the computer's graphics can do, and warns once when that is too little for projects. */
export async function examineGraphics() {
  if (storage.text('isFirstLogin') === 'false') return
  const adapters = await askDesktop('get-gpu-info')
  storage.setRecord('gpuInfo', adapters)
  const strong = adapters.some(({ model }) => isHighEndGPU(model))
  storage.setText('isHighEndGPU', String(strong))
  if (strong) return
  const warning = ['温馨提示，检测到当前电脑显卡配置过低，无法在电脑本地打开筑映项目。', ...advice]
  await ask(warning, { confirmButtonText: '我知道了', overPages: true })
  storage.setText('isFirstLogin', 'false')
}

/** Asked before a project opens on this computer: false when the user would rather not on a weak one. */
export async function checkGpuSupport() {
  if (storage.text('isHighEndGPU') === 'true') return true
  const models = (storage.record('gpuInfo') ?? []).map(({ model }) => model).join(',')
  let dontAskAgain = false
  const question = h(WeakGraphics, { models, onDontAskAgain: (ticked) => (dontAskAgain = ticked) })
  const goesOn = await ask(question, { confirmButtonText: '继续打开项目', customClass: 'down_icon' })
  if (goesOn && dontAskAgain) storage.setText('isHighEndGPU', 'true')
  return goesOn
}
