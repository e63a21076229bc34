/*
 * Offers the global Cloudplay, which rents a machine, shows its picture and reports what happens
 * as scenes. initSDK has to come first, as it keeps the access data and the callback that startSDK
 * needs. From then on a timer asks every two seconds how much time is left, and either that timer
 * or stopSDK ends the stream through leave.
 */
import { type Machine, rent } from './machine'
import { showPicture } from './picture'

/**
 * Takes the place of the streaming provider's script in cloud windows: the same global, calls and events. The machines
 * that it rents are the local services', which go on counting when a window is gone. Asked about a stream that isn't
 * there, it throws, as scripts of others do.
 */
type Scene = 'init' | 'play' | 'stop' | 'resolutionList' | 'totalTime' | 'timeout'
type Done = (answer: { code: number; msg: string }) => void

interface Start {
  pkgName?: string
  pkg_name?: string
  userinfo: { uId: string; utoken: string }
  c_token: string
  playingtime: number
  noInputTimeout: number
  extraData?: { stringExtra?: { StartAppParams?: string } }
}
interface Instance {
  cid: string
  pkgName: string
  cToken: string
  userInfo: { uId: string; uToken: string }
}

const qualities = [1, 2, 3, 4].map((id) => ({ id }))
const success = { code: 0, msg: 'success' }
const failure = (reason: Error) => ({ code: 1, msg: reason.message })
/** Calls back when the work is done, or why it isn't. */
async function settle(work: Promise<unknown>, done: Done) {
  // A failed job is reported as code 1 with its message, so the caller's callback hears of both
  // outcomes.
  done(await work.then(() => success, failure))
}

let access: { accessKeyId: string; channelId: string }
/**
 * Does nothing until initSDK puts the page's callback here.
 */
let tell: (scene: Scene, extra?: object) => void = () => {}
let running:
  { machine: Machine; picture: ReturnType<typeof showPicture>; watch: ReturnType<typeof setInterval> } | undefined
/**
 * Kept when running is cleared, so getCid still answers after the stream has ended.
 */
let rented: Machine | undefined
let toolbarDomId = ''

function leave() {
  // Makes a second call harmless: stop is told once for each stream.
  if (!running) return
  clearInterval(running.watch)
  running.picture.remove()
  running = undefined
  tell('stop')
}

const provider = {
  initSDK(record: Record<string, unknown>) {
    access = { accessKeyId: String(record.accessKeyID ?? record.accessKeyId), channelId: String(record.channelId) }
    tell = (scene, extra = {}) => (record.onSceneChanged as typeof tell)(scene, extra)
    toolbarDomId = record.toolbarDomId as string
  },

  async startSDK(selector: string, start: Start) {
    if (!('streamingCrypto' in window)) throw new Error('The crypto library is missing')
    if (toolbarDomId) {
      const bar = Object.assign(document.createElement('div'), { className: 'streaming-bar' })
      document.getElementById(toolbarDomId)!.append(bar)
    }
    const stage = document.querySelector<HTMLElement>(selector)!
    const packageName = start.pkgName ?? start.pkg_name ?? ''
    const { uId: userId, utoken: userToken } = start.userinfo
    const who = { ...access, packageName, userId, userToken, token: start.c_token }
    const machine = await rent.start(who, start)
    // Set before init is told, so that a page can call getCid while it handles that scene.
    rented = machine
    tell('init')
    const picture = showPicture(stage, start.extraData?.stringExtra?.StartAppParams ? packageName : '')
    tell('resolutionList', { list: qualities, selected: '1' })
    const watch = setInterval(async () => {
      // Asking for used also clears it, so each request reports the input since the one before.
      const left = await machine.left(picture.used())
      // The stream may have been stopped while the answer was on its way; then no timeout is told.
      if (left > 0 || !running) return
      tell('timeout')
      leave()
    }, 2000)
    // Has to be set before play is told, since a handler that calls stopSDK or switchResolution
    // relies on it.
    running = { machine, picture, watch }
    tell('play', { cid: machine.cid })
    tell('totalTime', { time: start.playingtime })
  },

  stopSDK(done: Done) {
    // The end is requested before leave clears running. The picture goes and stop is told at once,
    // while done waits for the answer.
    const ended = running!.machine.end()
    leave()
    void settle(ended, done)
  },

  async checkPlayingGame({
    userInfo,
    playingGame,
  }: {
    userInfo: Instance['userInfo']
    playingGame: (found: object) => void
  }) {
    playingGame({ playingGame: await rent.running(userInfo.uId) })
  },

  releasePlayingGame({ cid, pkgName, cToken, userInfo }: Instance, done: Done) {
    // Ends a machine by its cid alone, for instance one found by checkPlayingGame; the picture in
    // this window and its timer are left as they are.
    const who = { ...access, packageName: pkgName, userId: userInfo.uId, userToken: userInfo.uToken, token: cToken }
    void settle(rent.end(cid, who), done)
  },

  getCid: () => ({ cid: rented!.cid }),

  switchResolution(id: number) {
    // Qualities 1 and 2 both draw at full size, 3 at 0.6 and 4 at 0.35; an id outside the list
    // falls back to full size.
    running!.picture.sharpen([1, 1, 0.6, 0.35][id - 1] ?? 1)
    tell('resolutionList', { list: qualities, selected: String(id) })
  },

  // A browser may refuse full screen, for example without a click before it; the refusal is
  // swallowed here.
  fullScreenFn: (full: boolean) =>
    (full ? document.documentElement.requestFullscreen() : document.exitFullscreen()).catch(() => undefined),
  webPageFullScreenFn() {},
  version: () => 'local',
  mediaDevicesResponseNotify() {},
  sendMessageToRom() {},
}

Object.assign(window, { Cloudplay: provider })
