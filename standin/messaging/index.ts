/**
 * Stands in for the messaging provider's package where the settings lead to this computer. It answers the same calls
 * in the same way, over a line to the local services.
 */
import type { ConversationId } from '#contract/records/chat'

interface Result {
  code: number
  data?: unknown
}

export enum Events {
  CONNECTING = 'CONNECTING',
  CONNECTED = 'CONNECTED',
  SUSPEND = 'SUSPEND',
  MESSAGES = 'MESSAGES',
  CONVERSATION = 'CONVERSATION',
  SYNC_READ_STATUS = 'SYNC_READ_STATUS',
}
export enum ConversationType {
  PRIVATE = 1,
  GROUP = 3,
}

export enum LogL {
  DEBUG = 4,
}

const notConnected: Result = { code: 30002 }
const retryAfter = 500

let line: WebSocket | undefined
/** Whose line shall stand, also after it broke. */
let wanted: string | undefined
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
export const removeEventListeners = (event: Events) => void listeners.delete(event)

export async function connect(token: string): Promise<Result> {
  await disconnect()
  latest = 0
  wanted = token
  return open(token)
}

/** What the services say: how the connection went, messages, what was read elsewhere, or the answer to a question. */
type Said = Result & {
  id?: number
  userId?: string
  latest?: number
  messages?: { sentTime: number }[]
  read?: ConversationId
}

function open(token: string): Promise<Result> {
  tell(Events.CONNECTING)
  const address = window.desktop.endpoints.production.IM.replace(/^http/, 'ws')
  const opened = new WebSocket(`${address}/messaging?token=${encodeURIComponent(token)}&since=${latest}`)
  line = opened
  let stands = false
  return new Promise((resolve) => {
    opened.addEventListener('message', ({ data }) => {
      const said = JSON.parse(data) as Said
      latest = Math.max(latest, said.latest ?? 0, ...(said.messages ?? []).map(({ sentTime }) => sentTime))
      if (said.messages) tell(Events.MESSAGES, { messages: said.messages })
      else if (said.read) tell(Events.SYNC_READ_STATUS, said.read)
      else if (said.id) {
        waiting.get(said.id)?.(said)
        waiting.delete(said.id)
      } else {
        stands = Boolean(said.userId)
        if (stands) tell(Events.CONNECTED)
        resolve({ code: said.code, data: { userId: said.userId } })
      }
    })
    opened.addEventListener('close', () => {
      resolve(notConnected)
      if (line !== opened) return
      line = undefined
      endWaiting()
      if (!stands) return
      tell(Events.SUSPEND, notConnected.code)
      connectAgain(token)
    })
  })
}

/** A line that broke is taken up again, and what was missed comes with it. */
function connectAgain(token: string) {
  setTimeout(async () => {
    if (line || wanted !== token) return
    const { code } = await open(token)
    if (code === notConnected.code) connectAgain(token)
  }, retryAfter)
}

export async function disconnect() {
  wanted = undefined
  line?.close()
  line = undefined
  endWaiting()
}

function endWaiting() {
  waiting.forEach((answer) => answer(notConnected))
  waiting.clear()
}

function ask(what: object): Promise<Result> {
  if (line?.readyState !== WebSocket.OPEN) return Promise.resolve(notConnected)
  const id = ++asked
  line.send(JSON.stringify({ id, ask: what }))
  return new Promise((resolve) => waiting.set(id, resolve))
}

class Message {
  constructor(
    readonly messageType: string,
    readonly content: object,
  ) {}
}
export class TextMessage extends Message {
  constructor(content: object) {
    super('RC:TxtMsg', content)
  }
}
export class ImageMessage extends Message {
  constructor(content: object) {
    super('RC:ImgMsg', content)
  }
}

export const getConversationList = () => ask({ do: 'list' })
export const getHistoryMessages = (conversation: ConversationId, { timestamp = 0, count = 20 } = {}) =>
  ask({ do: 'history', conversation, timestamp, count })
export const sendMessage = (conversation: ConversationId, { messageType, content }: Message) =>
  ask({ do: 'send', conversation, messageType, content })
export const clearMessagesUnreadStatus = (conversation: ConversationId) => ask({ do: 'read', conversation })
export const removeConversation = (conversation: ConversationId) => ask({ do: 'remove', conversation })
/** Other devices of the user learn it from the services. */
export const sendSyncReadStatusMessage = (): Promise<Result> => Promise.resolve({ code: 0 })
