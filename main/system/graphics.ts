/*
 * Gives pages four fields of each graphics controller; a failed query is logged and answered with
 * an empty list instead of a rejection.
 */
import { graphics } from 'systeminformation/graphics'
import { answer } from '../channels'

export const registerGraphics = () =>
  answer('get-gpu-info', async () => {
    try {
      const { controllers } = await graphics()
      return controllers.map(({ model, vendor, vram, temperatureGpu }) => ({
        model,
        vendor,
        vram,
        temperature: temperatureGpu,
      }))
    } catch (error) {
      console.error('获取显卡信息失败:', error)
      return []
    }
  })
