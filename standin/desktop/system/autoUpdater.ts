import { EventEmitter } from 'node:events'
import { guard } from '../missing'

class AutoUpdater extends EventEmitter {}
guard('autoUpdater', AutoUpdater.prototype)

/** Other updaters emit its events. */
export const autoUpdater = new AutoUpdater()
