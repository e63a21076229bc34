/*
 * Draws message boxes, file dialogs, the tray and notices in the page when the main side asks for
 * them. A 'draw' message picks the function for its kind, the element it builds is laid over the
 * page, and `finish` takes it away and sends the result back under the same id. An 'erase' message
 * takes it away without sending a result.
 */
import type { Drawing, Drawings } from '../drawings'
import { element, overPage } from './element'
import { chooseFiles } from './fileDialog'
import { onMessage, tell } from './link'

type Draw<D extends Drawing> = (
  options: Drawings[D]['options'],
  finish: (result?: Drawings[D]['result']) => void,
) => HTMLElement

const drawings: { [D in Drawing]: Draw<D> } = {
  box({ title, message, detail, buttons, main, checkbox, checked }, finish) {
    // Made even when no checkbox is shown, so that the result then carries the initial `checked`
    // value unchanged.
    const check = element('input', { type: 'checkbox', checked })
    const choose = (response: number) => () => finish({ response, checkboxChecked: check.checked })
    // Escape fires cancel and finishes without a result, which is how a box closed without a
    // choice is told from button 0.
    return element(
      'dialog',
      { ariaLabel: title || message, oncancel: () => finish() },
      ...(title ? [element('h2', {}, title)] : []),
      ...[message, detail].filter(Boolean).map((text) => element('p', {}, text)),
      ...(checkbox ? [element('label', {}, check, ` ${checkbox}`)] : []),
      element(
        'footer',
        {},
        ...buttons.map((text, index) =>
          element(
            'button',
            { className: index === main ? 'main' : '', autofocus: index === main, onclick: choose(index) },
            text,
          ),
        ),
      ),
    )
  },
  files: chooseFiles,
  // Escape is held off here, so the tray stays until one of its buttons is clicked or it is
  // erased. The icon's button gives an empty result, the first menu item { item: 0 }.
  tray: ({ icon, tip, items }, finish) =>
    element(
      'dialog',
      { className: 'tray', ariaLabel: tip, oncancel: (event) => event.preventDefault() },
      element('img', { src: icon, alt: '' }),
      element('button', { className: 'main', onclick: () => finish({}) }, tip),
      ...items.map((text, item) => element('button', { onclick: () => finish({ item }) }, text)),
    ),
  notice({ title, body }, finish) {
    // An untouched notice finishes by itself after six seconds without a result, where a click
    // gives true.
    setTimeout(() => finish(), 6000)
    return element(
      'aside',
      { role: 'status', onclick: () => finish(true) },
      element('h2', {}, title),
      element('p', {}, body),
    )
  },
}

/**
 * The function that takes each open drawing away, by the id that the main side gave it.
 */
const shown = new Map<number, () => void>()

export function drawForSystem() {
  onMessage('draw', ({ id, what, options }) => {
    const finish = (result?: unknown) => {
      shown.get(id)?.()
      shown.delete(id)
      tell({ kind: 'drawn', id, result })
    }
    const draw = drawings[what] as Draw<Drawing>
    // Handlers call finish only on later events, so the entry is in place before finish looks for
    // it.
    shown.set(id, overPage(draw(options as never, finish)))
  })
  onMessage('erase', ({ id }) => {
    shown.get(id)?.()
    shown.delete(id)
  })
}
