import { toast } from '@/core/prompts'

/** What the streaming provider's script offers, as far as it is used. */
export interface Provider {
  initSDK: (record: object) => void
  checkPlayingGame: (asked: { userInfo: UserInfo; playingGame: (answer?: RunningInstances) => void }) => void
  releasePlayingGame: (instance: InstanceRecord, done: Done) => void
  startSDK: (selector: string, options: object) => void
  stopSDK: (done: Done) => void
  getCid?: () => { cid: string } | undefined
  switchResolution: (id: number) => void
  fullScreenFn: (full: boolean) => void
  webPageFullScreenFn: () => void
  version: () => unknown
}

export interface Answer {
  code?: number
  msg?: string
}
type Done = (answer?: Answer) => void

interface UserInfo {
  uId: string
  uToken: string
  uType: '0'
}
export interface RunningInstances {
  playingGame?: { cid: string }[]
}
export interface InstanceRecord {
  cid: string
  appChannel?: string
  pkgName?: string
  playingtime: number
  cToken?: string
  userInfo: UserInfo
}

declare global {
  interface Window {
    Cloudplay?: Provider
  }
}

/** Loads the provider's script, which only cloud windows may run, and what belongs to it. */
export function loadProvider() {
  const { style, crypto, script } = window.desktop.endpoints.streaming
  if (style) document.head.append(Object.assign(document.createElement('link'), { rel: 'stylesheet', href: style }))
  return Promise.all([crypto, script].filter(Boolean).map(run))
}

const run = (src: string) =>
  new Promise<void>((resolve, reject) => {
    // They run in this order, whichever arrives first.
    const script = Object.assign(document.createElement('script'), { src, async: false })
    script.addEventListener('load', () => resolve())
    script.addEventListener('error', () => {
      toast('error', '云电脑加载失败，请退出后重试')
      reject(new Error(`No script at ${src}`))
    })
    document.head.append(script)
  })

const patience = 5000

/** What the provider calls back with. Neither silence nor a fault of its script may hold a window that fills the screen. */
export const calledBack = <T>(call: (done: (answer?: T) => void) => void) =>
  new Promise<T | undefined>((resolve) => {
    setTimeout(resolve, patience)
    call(resolve)
  }).catch((fault: unknown) => {
    console.error(fault)
    return undefined
  })
