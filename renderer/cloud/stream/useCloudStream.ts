/*
 * Runs the stream of one cloud window. `start` gathers parameters, computes the token and hands
 * over to the provider's script, whose scenes then drive `session`; `stop`, `release` and `quit`
 * end it to different degrees. What differs between windows comes in through `kind`. `access` and
 * `parameters` are filled by `start` and read later for the bill and for giving the computer back,
 * so they must be complete before the provider is started.
 */
import { onScopeDispose, reactive, ref } from 'vue'
import type { StreamStart } from '#contract/records/cloud'
import type { DictItem } from '#contract/records/dictionary'
import { onCloudChannelMessage, postCloudChannelMessage } from '@/core/desktop/cloudChannel'
import { askDesktop } from '@/core/desktop/desktop'
import { toast } from '@/core/prompts'
import { type Caller, payload, speakingAs } from '@/core/request'
import { storage } from '@/core/storage'
import { stopwatch } from '@/core/timing/clocks'
import { loginHeaders } from '@/services/headers'
import { getDictItems, seahorseStart } from '@/services/seahorseApi'
import { tellLoss } from '@/session/pages/otherWindows'
import { useActivity } from './activity'
import { masked } from './masked'
import { type Answer, calledBack, type InstanceRecord, loadProvider, type RunningInstances } from './provider'
import { generateCToken } from './streamToken'

/** Names and values that a stream starts with: those of its window's address, and of a dictionary of the platform. */
export type StartParameters = Record<string, string | undefined>

/** Who streams which application, by what right. */
export type Access = ReturnType<typeof stranger>

/**
 * Makes a new object for each stream, which `start` then fills. `Access` is derived from it, so
 * the casts are what allow a name to be missing later.
 */
const stranger = () => {
  const { id, token } = window.desktop.endpoints.streaming.testUser
  return {
    pkgName: '' as string | undefined,
    appChannel: 'lxu' as string | undefined,
    accessKeyID: '' as string | undefined,
    channelId: '000002946',
    uId: id,
    uToken: token,
    playingtime: 86_400_000,
    c_token: undefined as string | undefined,
  }
}

/** In what the two cloud windows differ. */
export interface Kind {
  dictionary: 'YUN_COMPUTER' | 'YUN_GAME'
  /** Element that the stream is drawn into. */
  element: string
  /** Seconds without a movement of the mouse after which the stream ends. */
  idleLimit: number
  /**
   * Gets the dictionary as label to value. The result must still hold the names prefixed with the
   * dictionary's, and `playingtime`, because `start` reads both from it.
   */
  parameters: (items: StartParameters) => StartParameters | Promise<StartParameters>
  /** How the provider is told the application's name. */
  application: (name?: string) => object
  options: (access: Access, parameters: StartParameters) => object
  /**
   * Leaves out `cid`, which `play` adds once the provider has told it.
   */
  bill: (parameters: StartParameters) => Omit<StreamStart, 'cid'>
  /** Ends what the user has left running elsewhere before it starts. */
  startsAlone?: boolean
  /** The provider is asked to stop what doesn't play yet, too. */
  stopsAlways?: boolean
  /** The main window shows the bill. */
  isSettled?: boolean
  /**
   * Runs when playing begins, not when the scene 'play' is repeated meanwhile.
   */
  onPlay?: () => void
  /**
   * Hears of every scene, after `session` has been brought up to date.
   */
  onScene?: (scene: string, extra: never) => void
}

/** Streams a rented computer into this window, from the first picture until the window closes. */
export function useCloudStream(kind: Kind) {
  const access = stranger()
  const session = reactive({ playing: false, startTime: 0, cid: '', gameTime: 0 })
  const options = ref<object>()
  /** The rented computer was given back: leaving needs nothing more. */
  const released = ref(false)
  let parameters: StartParameters = {}
  let breath: ReturnType<typeof setInterval> | undefined
  const idle = useActivity(kind.idleLimit, () => void stop())
  /** Whoever began pays, whoever signs in meanwhile. */
  let payer: Caller | undefined
  // Built anew at each call, because `start` replaces the id and token in `access`.
  const userInfo = () => ({ uId: access.uId, uToken: access.uToken, uType: '0' as const })

  async function start() {
    const user = storage.text('lxuUid')
    const headers = loginHeaders(storage.text('AuthoriZation'), user, storage.record('role'))
    // Nothing keeps this controller, so the request for the bill is not aborted through its
    // signal.
    payer = { headers, signal: new AbortController().signal }
    // The script must have run before `window.Cloudplay` is read below; the dictionary is fetched
    // meanwhile.
    const [items] = await Promise.all([payload(getDictItems(kind.dictionary)), loadProvider()])
    parameters = await kind.parameters(Object.fromEntries(items.map(({ label, value }: DictItem) => [label, value])))
    console.info('启动参数', masked(parameters))
    // For 'YUN_GAME', `of('PKGNAME')` reads `YUN_GAME_PKGNAME`.
    const of = (name: string) => parameters[`${kind.dictionary}_${name}`]
    Object.assign(access, { pkgName: of('PKGNAME'), appChannel: of('APPCHANNEL'), accessKeyID: of('BID') })
    // Has to precede the token, which is computed over these three values. Without a stored id
    // those from `stranger` remain.
    if (user) Object.assign(access, { channelId: user, uId: user, uToken: user })
    access.playingtime = Number(parameters.playingtime)
    const { uId, uToken, pkgName = '', accessKeyID = '', channelId } = access
    access.c_token = await generateCToken(uId, uToken, pkgName, accessKeyID, channelId, of('ACCESSKEY') ?? '')

    const provider = window.Cloudplay!
    provider.initSDK({
      accessKeyID,
      channelId,
      ...kind.application(access.pkgName),
      isHideToolBar: false,
      toolbarDomId: 'btn-box',
      onSceneChanged,
      MessageHandler: (message: unknown) => console.info('message:', message),
    })
    // Awaited, so that the others have been dealt with before this stream starts.
    if (kind.startsAlone) await releaseOthers()
    options.value = kind.options(access, parameters)
    console.info('startOptions', masked(options.value))
    provider.startSDK(`#${kind.element}`, options.value)
    idle.start()
  }

  async function releaseOthers() {
    const found = await calledBack<RunningInstances>((playingGame) =>
      window.Cloudplay!.checkPlayingGame({ userInfo: userInfo(), playingGame }),
    )
    // No answer within the time that `calledBack` allows counts as nothing running.
    const running = found?.playingGame ?? []
    if (!running.length) return
    // One answer is enough to go on. Each call gives up after 5 seconds, so with the check before
    // and the pause after, this holds the start for about 10.5 seconds at most.
    await Promise.race(running.map(({ cid }) => releaseInstance(instance(cid))))
    await new Promise((gone) => setTimeout(gone, 500))
  }

  function onSceneChanged(scene: string, extra: never) {
    console.info('scene:', scene)
    if (scene === 'play') play((extra as { cid: string }).cid)
    if (scene === 'stop') session.playing = false
    kind.onScene?.(scene, extra)
  }

  function play(cid: string) {
    Object.assign(session, { cid, startTime: Date.now() })
    const played = stopwatch()
    // The scene 'play' may come again; without this the earlier timer would go on beside the new
    // one.
    clearInterval(breath)
    breath = setInterval(() => {
      // While the stream is not playing, the time shown stands still.
      if (session.playing) session.gameTime = played()
    }, 1000)
    // A repeated 'play' renews the id and the clock but sends no second bill. After a 'stop'
    // scene, the next one does.
    if (session.playing) return
    session.playing = true
    // A failed request is swallowed here and leaves the picture running.
    if (payer) void speakingAs(payer, () => seahorseStart({ cid, ...kind.bill(parameters) })).catch(() => undefined)
    kind.onPlay?.()
  }

  async function stop(): Promise<Answer | undefined> {
    // Read before the provider is called, since its 'stop' scene sets `session.playing` to false.
    const { playing } = session
    const stopping =
      window.Cloudplay && (playing || kind.stopsAlways)
        ? calledBack<Answer>((done) => window.Cloudplay!.stopSDK(done))
        : undefined
    if (stopping) clearInterval(breath)
    // When nothing plays, the caller gets this answer at once, even if `stopsAlways` has sent a
    // stop that is still under way.
    return playing ? stopping : { code: 0, msg: '游戏结束' }
  }

  const instance = (cid: string): InstanceRecord => ({
    cid,
    appChannel: access.appChannel,
    pkgName: access.pkgName,
    playingtime: access.playingtime,
    cToken: access.c_token,
    userInfo: userInfo(),
  })
  const releaseInstance = (record: InstanceRecord) =>
    calledBack<Answer>((done) =>
      window.Cloudplay ? window.Cloudplay.releasePlayingGame(record, done) : done(undefined),
    )

  /** Gives the rented computer back. */
  async function release() {
    // Should `getCid` throw, `calledBack` logs it and gives undefined, and the id from the last
    // 'play' is used. The record is made before stopping, while the provider can still be asked
    // for the running id.
    const running = await calledBack<{ cid: string }>((done) => done(window.Cloudplay?.getCid?.()))
    const record = instance(running?.cid ?? session.cid)
    await stop()
    const answer = await releaseInstance(record)
    // Only this message marks the computer as given back; `code` is not looked at.
    if (answer?.msg === 'success') released.value = true
    return answer
  }

  function close() {
    if (kind.isSettled) postCloudChannelMessage({ type: 'cloud-game-close', cid: session.cid })
    void askDesktop('window-close')
  }

  async function quit() {
    // A failure is shown but doesn't keep the window open. After an earlier successful `release`
    // nothing is sent again.
    if (!released.value) {
      const answer = await release()
      if (!released.value) toast('error', answer?.msg || '实例已经关闭')
    }
    close()
  }

  onCloudChannelMessage(async ({ data }) => {
    if (data !== 'close-yun-win') return
    // Provider calls that fail or stay silent end in undefined, so the window closes and the
    // callback is posted in those cases too.
    await release()
    close()
    postCloudChannelMessage({ type: 'close-yun-win-callback' })
  })
  tellLoss('rented', () => session.playing)
  onScopeDispose(() => clearInterval(breath))
  // The window loads its page twice. What the first one began would run on, and be paid.
  const [load] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[]
  // On the first load the type is 'navigate' and nothing starts; the reload alone gets as far as
  // `start`.
  if (load?.type === 'reload') start().catch((failure) => console.error(failure))

  return { session, access, options, idle, stop, release, quit }
}

export type CloudStream = ReturnType<typeof useCloudStream>
