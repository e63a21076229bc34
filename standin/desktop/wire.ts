import { Packr } from 'msgpackr'
import type { Drawing } from './drawings'

/** What a page's script tells this program. `number` keeps the order, whichever road a message takes. */
export type FromPage = { number: number } & (
  | { kind: 'send' | 'ask'; channel: string; args: unknown[] }
  | { kind: 'invoke'; id: number; channel: string; args: unknown[] }
  | { kind: 'event'; name: PageEvent; url: string; title: string }
  | { kind: 'key'; accelerator: string }
  | { kind: 'drawn'; id: number; result: unknown }
  /** A tab that the page had opened. */
  | { kind: 'closed'; address: string }
)

export type PageEvent = 'start' | 'dom-ready' | 'load' | 'fail' | 'paint' | 'move' | 'title' | 'touch' | 'resize'

export type ToPage =
  | { kind: 'message'; channel: string; args: unknown[] }
  | { kind: 'answer'; id: number; value?: unknown; failure?: string }
  /** The combinations that the page leaves to the application. */
  | { kind: 'keys'; keys: string[] }
  | { kind: 'draw'; id: number; what: Drawing; options: unknown }
  | { kind: 'erase'; id: number }
  /** Where the windows are tabs, a page leads them. */
  | { kind: 'go' | 'open'; address: string }
  | { kind: 'leave' }

const packr = new Packr({ structuredClone: true, moreTypes: true })

/** Only what structured clone takes may cross: JSON or the packer alone would let functions vanish silently. */
export const pack = (message: FromPage | ToPage | { value: unknown }) =>
  packr.pack(structuredClone(message)) as Uint8Array<ArrayBuffer>

export const unpack = <T>(bytes: Uint8Array) => packr.unpack(bytes) as T
