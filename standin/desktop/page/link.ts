/*
 * Connects the page with the main process and offers ipcRenderer on top of that. Messages go out
 * numbered through `tell` over a web socket, and incoming ones are passed on by kind. A
 * synchronous ask can't wait for the socket, so it posts a blocking request that also carries what
 * the socket may still hold. Both roads bear the same load id, by which the main side joins them
 * into one link.
 */
import { type FromPage, pack, type PageEvent, type ToPage, unpack } from '../wire'

type Listener = (event: object, ...args: unknown[]) => void
/**
 * The conditional type applies Omit to each message kind separately; a plain Omit on the union
 * would keep only the fields all kinds share.
 */
type Unnumbered<M = FromPage> = M extends unknown ? Omit<M, 'number'> : never

/** This script's own address leads to the window's door. */
const script = new URL((document.currentScript as HTMLScriptElement).src)
const load = crypto.randomUUID()
const roadTo = (name: string) => new URL(`${name}?load=${load}`, script)

const listeners = new Map<string, Listener[]>()
const answers = new Map<number, (answer: { value?: unknown; failure?: string }) => void>()
const heard = new Map<ToPage['kind'], (message: never) => void>()
let number = 0
/** What the socket may not have sent yet. */
let recent: Uint8Array<ArrayBuffer>[] = []

/**
 * Only the first match is replaced, which turns http into ws and https into wss.
 */
const socket = new WebSocket(roadTo('socket').href.replace('http', 'ws'))
socket.binaryType = 'arraybuffer'
socket.addEventListener('open', () => recent.forEach((bytes) => socket.send(bytes)))
socket.addEventListener('message', ({ data }: MessageEvent<ArrayBuffer>) => {
  const message = unpack<ToPage>(new Uint8Array(data))
  heard.get(message.kind)?.(message as never)
})

/** Decides what happens with one kind of message. */
export function onMessage<K extends ToPage['kind']>(
  kind: K,
  listener: (message: Extract<ToPage, { kind: K }>) => void,
) {
  // There is one listener for each kind: a second call replaces the first, and a message of a kind
  // without one is dropped.
  heard.set(kind, listener)
}

export function tell(message: Unnumbered) {
  const bytes = pack({ ...message, number: ++number })
  if (socket.readyState === WebSocket.OPEN) {
    // An empty buffer means the earlier messages have been handed on, so only the new one needs
    // keeping. Before the socket opens everything stays in the list, to be sent on 'open'.
    if (!socket.bufferedAmount) recent = []
    socket.send(bytes)
  }
  recent.push(bytes)
}

export const report = (name: PageEvent) => tell({ kind: 'event', name, url: location.href, title: document.title })

/** The page stands still until the answer is there. */
function ask(channel: string, args: unknown[]) {
  // Puts the question at the end of `recent`, so the request below brings it after the messages
  // told before it. The same message may therefore travel both roads, each time with the same
  // number.
  tell({ kind: 'ask', channel, args })
  const request = new XMLHttpRequest()
  request.open('POST', roadTo('ask'), false)
  // A waiting request gives text only: one character for each byte.
  request.overrideMimeType('text/plain; charset=x-user-defined')
  request.send(pack({ value: recent }))
  // This charset maps bytes from 0x80 up to characters at U+F780 and above: 0xE9 arrives as
  // U+F7E9, and the mask gives 0xE9 back.
  return unpack<{ value: unknown }>(Uint8Array.from(request.responseText, (byte) => byte.charCodeAt(0) & 0xff)).value
}

onMessage('message', ({ channel, args }) => {
  for (const listener of listeners.get(channel) ?? []) listener({ sender: ipcRenderer, ports: [] }, ...args)
})
onMessage('answer', ({ id, ...answer }) => {
  answers.get(id)?.(answer)
  answers.delete(id)
})

export const ipcRenderer = {
  send: (channel: string, ...args: unknown[]) => tell({ kind: 'send', channel, args }),
  sendSync: (channel: string, ...args: unknown[]) => ask(channel, args),
  async invoke(channel: string, ...args: unknown[]) {
    // Equals the number that tell is about to assign: after message 7, both are 8. Nothing may be
    // told between these two lines.
    const id = number + 1
    tell({ kind: 'invoke', id, channel, args })
    const { value, failure } = await new Promise<{ value?: unknown; failure?: string }>((resolve) =>
      answers.set(id, resolve),
    )
    if (failure !== undefined) throw new Error(failure)
    return value
  },
  on(channel: string, listener: Listener) {
    // A new array each time, here and in `off`, so a listener that removes itself while a message
    // is being handed round doesn't make the loop skip the next one.
    listeners.set(channel, [...(listeners.get(channel) ?? []), listener])
    return ipcRenderer
  },
  once(channel: string, listener: Listener) {
    const once: Listener = (event, ...args) => {
      ipcRenderer.off(channel, once)
      listener(event, ...args)
    }
    return ipcRenderer.on(channel, once)
  },
  off(channel: string, listener: Listener) {
    listeners.set(channel, listeners.get(channel)?.filter((other) => other !== listener) ?? [])
    return ipcRenderer
  },
  removeListener: (channel: string, listener: Listener) => ipcRenderer.off(channel, listener),
  removeAllListeners(channel: string) {
    listeners.delete(channel)
    return ipcRenderer
  },
}
