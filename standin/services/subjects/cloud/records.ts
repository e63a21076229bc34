import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** A rented machine at the streaming provider. It runs until it is given back, its time is up or nobody works on it. */
export interface Computer extends Stored {
  cid: string
  userId: string
  startTime: number
  /** When somebody last moved the mouse or pressed a key. */
  usedAt: number
  /** In milliseconds. */
  playingtime: number
  idleLimit: number
  endTime?: number
}

/** What a rented machine is used for: `type` 1 shows a project, 2 is a whole computer. */
interface Stream extends Stored {
  userId: number
  cid: string
  type: 1 | 2
  scene: string
  projectName: string
  outTradeNo: string
  /** A use may be free, or paid with a phone before. */
  paidBy: 'wallet' | 'phone' | 'nobody'
  startTime: number
  /** Both are there once it is settled. */
  endTime?: number
  costMoney?: number
}

/** The id is the user's. */
interface Disk extends Stored {
  gigabytes: number
  until: number
}

export const collections = {
  computers: collection<Computer>(),
  streams: collection<Stream>(),
  disks: collection<Disk>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
