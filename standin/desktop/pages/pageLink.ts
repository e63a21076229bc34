import type { WebSocket } from 'ws'
import type { Drawing } from '../drawings'
import { type FromPage, pack, type ToPage, unpack } from '../wire'

/** A drawing's result is awaited here, everything else heard by the window. */
export type Heard = Exclude<FromPage, { kind: 'drawn' }>

/**
 * One loading of a page. Its messages come over a socket, but a question for which the page stands still comes by a
 * request of its own and brings along what the socket may not have sent: the numbers put them in order.
 */
export class PageLink {
  url = ''
  readonly #early = new Map<number, FromPage>()
  readonly #questions = new Map<number, (answer: Uint8Array) => void>()
  readonly #drawings = new Map<number, (result: unknown) => void>()
  readonly #outgoing: Uint8Array[] = []
  #next = 1
  #socket: WebSocket | undefined

  constructor(readonly hear: (message: Heard, link: PageLink) => void) {}

  connect(socket: WebSocket) {
    this.#socket = socket
    socket.once('close', () => this.#drawings.forEach((finish) => finish(undefined)))
    socket.on('message', (bytes: Buffer) => this.#receive([unpack<FromPage>(bytes)]))
    for (const bytes of this.#outgoing.splice(0)) socket.send(bytes)
  }

  ask(bytes: Uint8Array) {
    const messages = unpack<{ value: Uint8Array[] }>(bytes).value.map(unpack<FromPage>)
    return new Promise<Uint8Array>((resolve) => {
      this.#questions.set(messages.at(-1)?.number ?? 0, resolve)
      this.#receive(messages)
    })
  }

  answer(number: number, value: unknown) {
    this.#questions.get(number)?.(pack({ value }))
    this.#questions.delete(number)
  }

  tell(message: ToPage) {
    const bytes = pack(message)
    if (this.#socket) this.#socket.send(bytes)
    else this.#outgoing.push(bytes)
  }

  draw(id: number, what: Drawing, options: unknown) {
    this.tell({ kind: 'draw', id, what, options })
    return new Promise((resolve) => this.#drawings.set(id, resolve))
  }

  #receive(messages: FromPage[]) {
    for (const message of messages) if (message.number >= this.#next) this.#early.set(message.number, message)
    for (let message; (message = this.#early.get(this.#next));) {
      this.#early.delete(this.#next++)
      if (message.kind === 'drawn') this.#drawings.get(message.id)?.(message.result)
      else this.hear(message, this)
    }
  }
}
