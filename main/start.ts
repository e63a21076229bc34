import { registerFileDownloads } from './downloads'
import { registerUpdates } from './updates'

registerUpdates()
registerFileDownloads()
