import { type Component, type InjectionKey, inject, onMounted, provide, ref, shallowReactive, watch } from 'vue'

/** Where an opened dialog sits until it has answered and faded. The first frame drawn in it takes it. */
export interface Seat {
  taken: boolean
  /** The dialog has answered: its frame closes itself. */
  answered: boolean
  answer: (value?: unknown) => void
  leave: () => void
}

export interface OpenedDialog {
  number: number
  component: Component
  props: Record<string, unknown>
  seat: Seat
}

export const openedDialogs = shallowReactive(new Set<OpenedDialog>())
const seatKey: InjectionKey<Seat | undefined> = Symbol('seat')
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
  return new Promise<AnswerOf<Props<D>> | undefined>((resolve) => {
    const seat = shallowReactive<Seat>({
      taken: false,
      answered: false,
      answer(value) {
        seat.answered = true
        resolve(value as AnswerOf<Props<D>>)
      },
      leave: () => void openedDialogs.delete(entry),
    })
    const entry = { number: ++opened, component: dialog, props: { ...props }, seat }
    openedDialogs.add(entry)
  })
}

export const offerSeat = (seat: Seat) => provide(seatKey, seat)

/**
 * Called by frames. The first one in an opened dialog is `shown` until the dialog has answered. It calls `answer` when
 * the user closes it, and `leave` when it has faded.
 */
export function useSeat() {
  const shown = ref(false)
  const seat = inject(seatKey, undefined)
  if (!seat || seat.taken) return { shown, answer() {}, leave() {} }
  seat.taken = true
  onMounted(() => {
    // One that was still loading may have been closed meanwhile, with all others, by signing out.
    if (seat.answered) seat.leave()
    else shown.value = true
  })
  watch(
    () => seat.answered,
    () => (shown.value = false),
  )
  return { shown, answer: () => seat.answer(), leave: seat.leave }
}

/** Whether the calling component is what `openDialog` opened, and still without a frame. */
export const needsFrame = () => inject(seatKey, undefined)?.taken === false
