import {
  type Component,
  type InjectionKey,
  inject,
  nextTick,
  onDeactivated,
  onMounted,
  provide,
  ref,
  shallowReactive,
  watch,
} from 'vue'
import { whileAsked } from '@/core/asked'
import { mayDiscard, tellSaving, tellUnsaved, useSavingBelow, useUnsavedBelow } from '@/core/forms/unsaved'
import { goWithPage } from '@/session/pages/leaving'

/** Where an opened dialog sits until it has answered and faded. The first frame drawn in it takes it. */
interface Seat {
  taken: boolean
  /** The dialog has answered: its frame closes itself. */
  answered: boolean
  answer: (value?: unknown) => void
  /** The page that it was opened over has been left. */
  pageLeft: () => void
  leave: () => void
}

export interface OpenedDialog {
  number: number
  component: Component
  props: Record<string, unknown>
  seat: Seat
  answer: Promise<unknown>
}

export const openedDialogs = shallowReactive(new Set<OpenedDialog>())
const seatKey: InjectionKey<{ seat: Seat; forms: ReturnType<typeof useFormsBelow> } | undefined> = Symbol('seat')
let opened = 0

type Props<D> = D extends new (...args: never[]) => { $props: infer P }
  ? P
  : D extends (props: infer P) => unknown
    ? P
    : object
type AnswerOf<P> = P extends { onAnswer?: (answer: infer A) => unknown } ? A : undefined
type OwnProps<P> = Omit<P, 'onAnswer' | 'onClose'>

/**
 * Opens a dialog and waits for its answer: what the dialog emits as `answer`, or nothing when it was closed.
 * The dialog is a component with a frame (`LXUDialog`, `SideDrawer`), which opens and fades by itself.
 */
export function openDialog<D extends Component>(
  dialog: D,
  ...[props]: object extends OwnProps<Props<D>> ? [props?: OwnProps<Props<D>>] : [props: OwnProps<Props<D>>]
) {
  type Answer = AnswerOf<Props<D>> | undefined
  // Of two quick clicks the newer one counts: the first may have been for another row.
  for (const { component, seat } of openedDialogs) if (component === dialog && !seat.taken) seat.answer()

  const seat = shallowReactive({ taken: false, answered: false }) as Seat
  const answer = new Promise<Answer>((resolve) => {
    seat.answer = (value) => {
      seat.answered = true
      resolve(value as Answer)
    }
  })
  seat.pageLeft = () => seat.answer()
  const opener = document.activeElement as HTMLElement | null
  seat.leave = async () => {
    openedDialogs.delete(entry)
    await nextTick()
    // The kit loses the focus when a question closes together with the dialog below it.
    if (document.activeElement === document.body) opener?.focus({ preventScroll: true })
  }
  const entry = { number: ++opened, component: dialog, props: { ...props }, seat, answer }
  openedDialogs.add(entry)
  return whileAsked(answer)
}

const useFormsBelow = () => ({ unsaved: useUnsavedBelow(), saving: useSavingBelow() })

export const offerSeat = (seat: Seat) => provide(seatKey, { seat, forms: useFormsBelow() })

interface FrameOptions {
  closed?: () => void
  /** It stays when its page is left. */
  overPages?: boolean
  /** Whether it holds something that would be lost, beside its forms. */
  holds?: () => boolean
  /** Whether that is being saved. */
  saves?: () => boolean
}

/**
 * Called by frames. The first one in an opened dialog is `shown` until the dialog has answered. It calls `close` when
 * the user wants it closed, which asks first when something would be lost, and `leave` when it has faded. Buttons that
 * say "取消" call `answer`: they mean it.
 */
export function useSeat({ closed, overPages, holds, saves }: FrameOptions = {}) {
  const shown = ref(false)
  const offered = inject(seatKey, undefined)
  const seat = offered?.seat.taken ? undefined : offered?.seat
  const { unsaved, saving } = seat ? offered!.forms : useFormsBelow()
  tellUnsaved(() => shown.value && Boolean(holds?.()))
  tellSaving(() => Boolean(saves?.()))

  function answer() {
    shown.value = false
    seat?.answer()
    closed?.()
  }
  // Before the page goes, not when it has gone.
  const isOpen = () => shown.value && !seat?.answered
  if (!overPages)
    goWithPage({ losesTyped: () => isOpen() && unsaved.value, saves: () => isOpen() && saving.value, givenUp: answer })

  let asking = false
  async function close() {
    // A link may lead away while the question stands. A save that is refused must find what was typed.
    if (asking || saving.value) return
    if (unsaved.value) {
      asking = true
      const agreed = await mayDiscard(() => shown.value)
      asking = false
      if (!agreed) return
    }
    answer()
  }
  if (!seat) {
    // The page that holds it is kept while another one is shown.
    onDeactivated(() => shown.value && !overPages && answer())
    return { shown, answer, close, leave() {} }
  }

  Object.assign(seat, { taken: true, pageLeft: overPages ? () => {} : close })
  onMounted(() => {
    // One that was still loading may have been closed meanwhile, with all others, by signing out.
    if (seat.answered) seat.leave()
    else shown.value = true
  })
  watch(
    () => seat.answered,
    () => (shown.value = false),
  )
  return { shown, answer, close, leave: seat.leave }
}
