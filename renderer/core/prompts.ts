import { ElMessage, ElMessageBox, type ElMessageBoxOptions } from 'element-plus'
import { h, isVNode, type VNode } from 'vue'

/** One line, a list of paragraphs, or content of its own. */
type Content = string | string[] | VNode

/** A short note below the title bar. Errors stay long enough to be read; repeated ones are counted, not stacked. */
export function toast(type: 'success' | 'info' | 'warning' | 'error', message: string) {
  ElMessage({ type, message, grouping: true, offset: 58, duration: type === 'error' ? 5000 : 3000 })
}

/** Asks a question; true when the user agreed, false when they declined or closed the box. */
export async function ask(content: Content, options: ElMessageBoxOptions = {}) {
  const answer = ElMessageBox.confirm(drawn(content), { ...common(content), cancelButtonText: '取消', ...options })
  return answer.then(
    () => true,
    () => false,
  )
}

/** Tells something that can't be waved away: the promise ends when the user pressed the one button. */
export async function mustConfirm(content: Content, options: ElMessageBoxOptions = {}) {
  await ElMessageBox.alert(drawn(content), {
    ...common(content),
    showClose: false,
    closeOnClickModal: false,
    closeOnPressEscape: false,
    closeOnHashChange: false,
    ...options,
  })
}

const common = (content: Content): ElMessageBoxOptions => ({
  title: '提示',
  type: 'warning',
  confirmButtonText: '确定',
  // Keeps the icon beside the first line.
  customClass: typeof content === 'string' ? '' : 'down_icon',
})

function drawn(content: Content) {
  if (typeof content === 'string' || isVNode(content)) return content
  return h(
    'div',
    content.map((paragraph, index) => h('p', { style: { marginTop: index ? '10px' : 0 } }, paragraph)),
  )
}
