const controlAt = (event: MouseEvent) => {
  const target = event.target as Element
  return target.closest('button, a, label, [role=button]') ?? target
}

/**
 * What a click takes away makes room for the next one: a download that was cancelled, a file, a tab. What it brings up may
 * lie under the pointer as well, such as a list to choose from. The second half of a double click would land there.
 */
export function guardDoubleClicks(signal?: AbortSignal) {
  let pressed: Element | undefined
  const keepOther = (event: MouseEvent) => {
    const before = pressed
    pressed = controlAt(event)
    if (event.detail < 2 || !before || before === pressed) return
    event.stopPropagation()
    event.preventDefault()
  }
  window.addEventListener('click', keepOther, { capture: true, signal })
}
