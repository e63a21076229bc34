import { getCurrentScope, onScopeDispose } from 'vue'
import type { ImUser, WorkMenu } from '#contract/records/account'
import type { ChatMessage } from '#contract/records/chat'

/** Somebody to talk with, and what the conversation begins with: a project's card, or pictures by their addresses. */
export type ChatPartner = ImUser & { projectId?: number | string; pictures?: string[] }

/** What screens of different subsystems tell each other within one window, with what each event carries. */
interface BusEvents {
  /** A role was chosen and stored: the messaging connection ends, the routed screen is made anew. */
  selectRole: void
  /** Who had to sign in again has done so: the work goes on where it was. */
  signedInAgain: void
  /** The role was switched: kept pages are dropped. */
  roleSwitched: void
  /** The work menu of the role has arrived. */
  goMenus: WorkMenu[]
  /** Opens the update notice; `false` for a notice that is no first entry. */
  updateNotice: boolean | undefined
  /** The page has taken up another item. */
  itemLeft: void
  'cloud-game-open': void
  openNoticeDialog: void
  /** Opens the project picker, with goods attributes (SKU) when these are to be added to the chosen project. */
  showMoreProject: { id: number | string; productId?: number | string } | undefined
  /** Messages have arrived, together. */
  messages: ChatMessage[]
  /** The provider has taken what this window has sent. */
  messageSent: ChatMessage
  privateChat: ChatPartner
  openGroupChat: number | string
  scrollZoomIn: void
  scrollZoomOut: void
  /** Collaborators were picked for a parked show-flat form. */
  circleLibraryAddAssistList: void
  /** The voice message that starts playing; all others pause. */
  stopOtherVoiceMessages: HTMLMediaElement
}

type Listener<E extends keyof BusEvents> = (payload: BusEvents[E]) => void
type Payload<P> = undefined extends P ? [payload?: P] : [payload: P]

const listeners = new Map<keyof BusEvents, Set<(payload: never) => void>>()

export const bus = {
  /** Hears an event until the function it gives is called. Subscribed in a component's setup, it ends with the component. */
  on<E extends keyof BusEvents>(event: E, listener: Listener<E>) {
    const heard = listeners.get(event) ?? new Set()
    listeners.set(event, heard.add(listener))
    const stop = () => void heard.delete(listener)
    if (getCurrentScope()) onScopeDispose(stop)
    return stop
  },

  once<E extends keyof BusEvents>(event: E, listener: Listener<E>) {
    const stop = bus.on(event, (payload) => {
      stop()
      listener(payload)
    })
    return stop
  },

  emit<E extends keyof BusEvents>(event: E, ...[payload]: Payload<BusEvents[E]>) {
    // A copy: who subscribes because of an event doesn't hear that same event.
    new Set(listeners.get(event)).forEach((listener) => listener(payload as never))
  },
}
