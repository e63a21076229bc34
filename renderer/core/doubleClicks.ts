const controlAt = (event: MouseEvent) => {
  const target = event.target as Element
  return target.closest('button, a, [role=button]') ?? target
}

/**
 * What a click takes away makes room for the next one: a download that was cancelled, a file, a tab. The second half of
 * a double click would land there and take it away, too.
 */
export function guardDoubleClicks(signal?: AbortSignal) {
  let pressed: Element | undefined
  const keepNext = (event: MouseEvent) => {
    const gone = pressed && !pressed.isConnected
    pressed = controlAt(event)
    if (event.detail < 2 || !gone) return
    event.stopPropagation()
    event.preventDefault()
  }
  window.addEventListener('click', keepNext, { capture: true, signal })
}
