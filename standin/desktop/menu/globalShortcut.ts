import { guard } from '../missing'
import { keys } from './keys'

/** Heard in the application's windows only, not in the whole system. */
export const globalShortcut = guard('globalShortcut', {
  register(accelerator: string, callback: () => void) {
    if (keys.hasShortcut(accelerator)) return false
    keys.setShortcut(accelerator, callback)
    return true
  },
  isRegistered: (accelerator: string) => keys.hasShortcut(accelerator),
  unregister: (accelerator: string) => keys.clearShortcut(accelerator),
  unregisterAll: () => keys.clearShortcuts(),
})
