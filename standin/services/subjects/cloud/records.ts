import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** A rented stream: `type` 1 shows a scene, 2 a whole computer. */
export interface Stream extends Stored {
  userId: number
  cid: string
  type: 1 | 2
  scene: string
  projectName: string
  outTradeNo: string
  startTime: number
  endTime?: number
  costMoney?: number
}

/** The id is the user's. */
export interface Disk extends Stored {
  gigabytes: number
  until: number
}

export const collections = { streams: collection<Stream>(), disks: collection<Disk>() }

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
