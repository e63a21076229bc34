/**
 * Reduces written accelerators and keyboard events to one text form, so that the two can be
 * compared as plain strings. Both functions put modifiers in the same fixed order and the key
 * last, in upper case.
 */
const modifiers: Record<string, string> = {
  ctrl: 'Ctrl',
  control: 'Ctrl',
  cmd: 'Meta',
  command: 'Meta',
  meta: 'Meta',
  super: 'Meta',
  alt: 'Alt',
  option: 'Alt',
  shift: 'Shift',
}

/**
 * The values are browser key names in upper case, as pressed produces them. The plus key needs a
 * word because '+' separates the parts.
 */
const named: Record<string, string> = {
  plus: '+',
  esc: 'ESCAPE',
  return: 'ENTER',
  space: ' ',
  up: 'ARROWUP',
  down: 'ARROWDOWN',
  left: 'ARROWLEFT',
  right: 'ARROWRIGHT',
}

/**
 * The array of flags in pressed follows this order by index, so the two must change together.
 */
const order = ['Ctrl', 'Meta', 'Alt', 'Shift']

/** One spelling for a key combination: "CmdOrCtrl+Shift+i" and "shift+ctrl+I" are the same. */
export function spelling(accelerator: string, isMac: boolean) {
  const parts = accelerator.toLowerCase().split('+')
  const key = parts.pop() ?? ''
  // "CommandOrControl+Shift+i" off a Mac gives Ctrl and Shift here and ends as "Ctrl+Shift+I". An
  // unknown modifier becomes undefined and drops out of the result.
  const held = parts.map((part) => (/or(ctrl|control)$/.test(part) ? (isMac ? 'Meta' : 'Ctrl') : modifiers[part]))
  return [...order.filter((modifier) => held.includes(modifier)), named[key] ?? key.toUpperCase()].join('+')
}

/** The same of a pressed key. */
export function pressed({ key, ctrlKey, metaKey, altKey, shiftKey }: KeyboardEvent) {
  const held = [ctrlKey, metaKey, altKey, shiftKey]
  return [...order.filter((_, index) => held[index]), key.toUpperCase()].join('+')
}
