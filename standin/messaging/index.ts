/**
 * Stands in for the messaging provider's package where the settings lead to this computer. It answers the same calls
 * in the same way, over a line to the local services.
 */
import type { ConversationId } from '#contract/records/chat'
import type { Request, Told } from './protocol'

interface Result {
  code: number
  data?: unknown
}

export enum Events {
  CONNECTING = 'CONNECTING',
  CONNECTED = 'CONNECTED',
  DISCONNECT = 'DISCONNECT',
  SUSPEND = 'SUSPEND',
  MESSAGES = 'MESSAGES',
  CONVERSATION = 'CONVERSATION',
}
export enum ConversationType {
  PRIVATE = 1,
  GROUP = 3,
}

export enum LogL {
  DEBUG = 4,
}

const codes = { success: 0, endedHere: 2, notConnected: 30002, broken: 30011, tooLarge: 30016 }
const retryAfter = 500
/** Of a message's content, in bytes. */
const mostBytes = 131_072

let state = Events.DISCONNECT
let line: WebSocket | undefined
/** Whose line it is: another token is taken only after a disconnect. */
let user = { token: '', userId: '' }
/** When the last message was sent that has reached this page. */
let latest = 0
let asked = 0
const waiting = new Map<number, (result: Result) => void>()
const listeners = new Map<Events, Set<(event: unknown) => void>>()

const tell = (event: Events, value?: unknown) => listeners.get(event)?.forEach((listener) => listener(value))

export const init = () => {}

export function addEventListener(event: Events, listener: (event: never) => void) {
  listeners.set(event, (listeners.get(event) ?? new Set()).add(listener as (event: unknown) => void))
}
export const removeEventListener = (event: Events, listener: (event: never) => void) =>
  void listeners.get(event)?.delete(listener as (event: unknown) => void)

const is = (one: Events) => state === one
/** Each change is told once, and its code says why the line is down. */
function become(next: Events, code?: number) {
  if (is(next)) return
  state = next
  if (next === Events.DISCONNECT) user.userId = ''
  tell(next, code)
}

let opening: Promise<Result> | undefined

/**
 * Whoever disconnects meanwhile comes first, as with the provider's package: that takes the closed line for one that stands,
 * until it is disconnected once more.
 */
async function open() {
  opening = dial()
  const result = await opening
  opening = undefined
  return result
}

export async function connect(token: string): Promise<Result> {
  if (is(Events.CONNECTED)) return { code: codes.success, data: { userId: user.userId } }
  if (opening) return opening
  user = { token, userId: '' }
  latest = 0
  become(Events.CONNECTING)
  const result = await open()
  if (result.code === codes.success) become(Events.CONNECTED)
  else become(Events.DISCONNECT, result.code)
  return result
}

/** A line that broke is taken up again, and what was missed comes with it. */
async function connectAgain() {
  if (!is(Events.SUSPEND)) return
  become(Events.CONNECTING)
  const { code } = await open()
  if (code === codes.success) become(Events.CONNECTED)
  else if (code !== codes.notConnected) become(Events.DISCONNECT, code)
  else if (is(Events.CONNECTING)) {
    become(Events.SUSPEND, code)
    setTimeout(connectAgain, retryAfter)
  }
}

export async function disconnect() {
  await opening
  become(Events.DISCONNECT, codes.endedHere)
  hangUp()
}

function hangUp() {
  const former = line
  line = undefined
  former?.close()
  waiting.forEach((answer) => answer({ code: codes.broken }))
  waiting.clear()
}

function dial(): Promise<Result> {
  const address = window.desktop.endpoints.production.IM.replace(/^http/, 'ws')
  const opened = new WebSocket(`${address}/messaging?token=${encodeURIComponent(user.token)}&since=${latest}`)
  return new Promise((resolve) => {
    opened.addEventListener('message', ({ data }) => {
      const told = JSON.parse(data) as Told
      if ('messages' in told) {
        latest = Math.max(latest, ...told.messages.map(({ sentTime }) => sentTime))
        tell(Events.MESSAGES, { messages: told.messages })
        if (told.isChange) tell(Events.CONVERSATION)
      } else if ('id' in told) {
        waiting.get(told.id)?.(told)
        waiting.delete(told.id)
      } else if ('ended' in told) {
        if (line !== opened) return
        hangUp()
        become(Events.DISCONNECT, told.ended)
      } else {
        latest = Math.max(latest, told.latest ?? 0)
        if (told.userId) {
          line = opened
          user.userId = told.userId
        }
        resolve({ code: told.code, data: { userId: told.userId } })
      }
    })
    opened.addEventListener('close', () => {
      resolve({ code: codes.notConnected })
      if (line !== opened) return
      hangUp()
      become(Events.SUSPEND, codes.broken)
      void connectAgain()
    })
  })
}

function ask(what: Request['ask']): Promise<Result> {
  if (!is(Events.CONNECTED) || line?.readyState !== WebSocket.OPEN) return Promise.resolve({ code: codes.notConnected })
  const id = ++asked
  line.send(JSON.stringify({ id, ask: what } satisfies Request))
  return new Promise((resolve) => waiting.set(id, resolve))
}

class Message {
  constructor(
    readonly messageType: string,
    readonly content: Record<string, unknown>,
  ) {}
}
export class TextMessage extends Message {
  constructor(content: Record<string, unknown>) {
    super('RC:TxtMsg', content)
  }
}
export class ImageMessage extends Message {
  constructor(content: Record<string, unknown>) {
    super('RC:ImgMsg', content)
  }
}

export const getConversationList = () => ask({ do: 'list' })
export const getHistoryMessages = (conversation: ConversationId, { timestamp = 0, count = 20 } = {}) =>
  ask({ do: 'history', conversation, timestamp, count })
export const sendMessage = async (conversation: ConversationId, { messageType, content }: Message) => {
  const isTooLarge = new TextEncoder().encode(JSON.stringify(content)).byteLength > mostBytes
  if (is(Events.CONNECTED) && isTooLarge) return { code: codes.tooLarge }
  return ask({ do: 'send', conversation, messageType, content })
}
export const clearMessagesUnreadStatus = (conversation: ConversationId) => ask({ do: 'read', conversation })
export const removeConversation = (conversation: ConversationId) => ask({ do: 'remove', conversation })
/** A message like any other to the provider; the user's other devices hear it as one. */
export const sendSyncReadStatusMessage = (conversation: ConversationId) => ask({ do: 'tellRead', conversation })
