import { ElMessage, ElMessageBox, type ElMessageBoxOptions } from 'element-plus'
import { h, isVNode, type VNode } from 'vue'
import { whileAsked } from './asked'
import { countError, giveNoWord, giveWord, takeWord } from './failing'

/** One line, content of its own, or a list of such paragraphs. */
type Content = string | VNode | (string | VNode)[]

export interface QuestionOptions extends ElMessageBoxOptions {
  /** Takes the question back: it counts as closed. */
  until?: AbortSignal
  /** A yes can't be made good: the question starts on "取消", so that a hurried Enter does no harm. */
  deletes?: boolean
  /** It stays when its page is left. */
  overPages?: boolean
}

type Kind = 'success' | 'info' | 'warning' | 'error'

/** A short note below the title bar. Errors stay long enough to be read; repeated ones are told once. */
export function toast(type: Kind, message: string) {
  if (!message) return
  if (type === 'error' || type === 'warning') takeWord()
  show(type, message)
}

/** Tells why the service refused a call; or something general, unless whoever made the call has better words for it. */
export function tellFailure(message: string, isReason: boolean) {
  const tell = () => show('error', message)
  if (isReason) {
    tell()
    giveNoWord()
  } else giveWord(tell)
}

function show(type: Kind, message: string) {
  if (type === 'error') countError()
  ElMessage({ type, message, grouping: true, offset: 58, duration: type === 'error' ? 5000 : 3000 })
}

let page = new AbortController()

/** The page that they were asked on has gone, or its user: they count as closed. */
export function takeBackQuestions() {
  page.abort()
  page = new AbortController()
}

/** Opens one of the kit's boxes. It fails with "cancel" or "close", as the kit has it. */
async function open<T>(
  box: (message: ElMessageBoxOptions['message'], options: ElMessageBoxOptions) => Promise<T>,
  content: Content,
  { until, deletes, overPages, ...options }: QuestionOptions = {},
) {
  let close = () => {}
  const message = (actions: { close: () => void }) => {
    close = actions.close
    return h('div', { onVnodeMounted: deletes ? startOnCancel : undefined }, drawn(content))
  }
  const answered = new AbortController()
  for (const end of [until, overPages ? undefined : page.signal])
    end?.addEventListener('abort', () => close(), { signal: answered.signal })
  // Closed by the kit itself, whoever waits for the answer would wait for ever.
  const closing = { closeOnHashChange: false, distinguishCancelAndClose: true }
  const answer = box(message, { ...common(content), cancelButtonText: '取消', ...options, ...closing })
  return whileAsked(answer).finally(() => answered.abort())
}

function startOnCancel({ el }: VNode) {
  const cancel = (el as HTMLElement)
    .closest('.el-message-box')
    ?.querySelector<HTMLElement>('.el-message-box__btns button')
  // The kit gives the focus to the other button first.
  setTimeout(() => cancel?.focus())
}

/** Has the user choose between two buttons, "confirm" and "cancel". Gives neither when they closed the box. */
export const choose = (content: Content, options?: QuestionOptions) =>
  open(ElMessageBox.confirm, content, options).then(
    () => 'confirm' as const,
    (button) => (button === 'cancel' ? ('cancel' as const) : undefined),
  )

/** Asks for a line of text. Gives nothing when the user declined or closed the box. */
export const askFor = (content: Content, options?: QuestionOptions) =>
  open(ElMessageBox.prompt, content, options).then(
    ({ value }) => value,
    () => undefined,
  )

/** Asks a question; true when the user agreed, false when they declined or closed the box. */
export const ask = async (content: Content, options?: QuestionOptions) => (await choose(content, options)) === 'confirm'

/** Tells something that can't be waved away: the promise ends when the user pressed the one button, or with `until`. */
export async function mustConfirm(content: Content, options: QuestionOptions = {}) {
  const stays = { showClose: false, closeOnClickModal: false, closeOnPressEscape: false, overPages: true }
  await open(ElMessageBox.alert, content, { ...stays, ...options }).catch(() => undefined)
}

const common = (content: Content): ElMessageBoxOptions => ({
  title: '提示',
  type: 'warning',
  confirmButtonText: '确定',
  // Keeps the icon beside the first line.
  customClass: typeof content === 'string' ? '' : 'down_icon',
})

function drawn(content: Content) {
  if (isVNode(content)) return content
  const paragraphs = [content].flat()
  return h(
    'div',
    paragraphs.map((paragraph, index) => h('p', { style: { marginTop: index ? '10px' : 0 } }, paragraph)),
  )
}
