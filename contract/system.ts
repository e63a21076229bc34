export interface GpuInfo {
  model: string
  vendor: string
  vram: number | null
  temperature?: number | null
}

/** The primary display: work area, full size in logical pixels, and the same in physical ones. */
export interface ScreenResolution {
  width: number
  height: number
  logical: { width: number; height: number }
  scaleFactor: number
  physical: { width: number; height: number }
}

/** State of the full update: -1 failed, 0 checking, 1 available, 2 none, 3 progress, 4 downloaded. */
export interface UpdateMessage {
  state: -1 | 0 | 1 | 2 | 3 | 4
  msg: unknown
}

export interface HotUpdateStatus {
  status: 'downloading' | 'moving' | 'finished' | 'failed'
  message: string
}
