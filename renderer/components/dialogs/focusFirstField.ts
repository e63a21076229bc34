import { nextTick } from 'vue'

/**
 * Lets the user type at once into what has opened or loaded, unless they have gone elsewhere by then, or are to choose
 * something first. Fields that would open something of their own, and pagers, are left out.
 */
export async function focusFirstField() {
  // The kit first gives the focus to the dialog itself.
  await nextTick()
  await nextTick()
  const at = document.activeElement as HTMLElement | null
  const dialog = at?.closest('[role=dialog]')
  if (!dialog || at!.tabIndex >= 0) return
  const fields = dialog.querySelectorAll<HTMLElement>('textarea:enabled, input:enabled:not([type=file])')
  const first = [...fields].find(
    (field) => !field.closest('.el-date-editor, .el-pagination') && field.checkVisibility(),
  )
  // What stands above it is there to be read first. Typing brings the field into view.
  if (!first?.matches('[type=radio]')) first?.focus({ preventScroll: true })
}
