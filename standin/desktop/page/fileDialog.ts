/*
 * Builds the dialog that shows one folder for opening or saving. Each way out goes through
 * `finish`: another folder to show, the chosen names, or nothing on cancel. A defined `name` means
 * saving, and then the name field decides; otherwise the set of clicked rows does. That set starts
 * empty with each drawing, so choices don't outlast a change of folder.
 */
import type { Drawings } from '../drawings'
import { element } from './element'

type Files = Drawings['files']

/** Shows one folder. Going to another one is an answer too: the main side then draws that. */
export function chooseFiles(
  { title, button, folder, entries, name, folders, several }: Files['options'],
  finish: (result?: Files['result']) => void,
) {
  const chosen = new Set<string>()
  const path = element('input', {
    value: folder,
    ariaLabel: '文件夹',
    onkeydown: onEnter(() => finish({ folder: path.value })),
  })
  const nameField = element('input', { value: name ?? '', ariaLabel: '文件名', onkeydown: onEnter(done) })

  function done() {
    if (name !== undefined) {
      // A blank name is ignored and the dialog stays open.
      if (nameField.value.trim()) finish({ names: [nameField.value.trim()] })
    } else if (chosen.size || folders) finish({ names: [...chosen] })
  }

  function choose(entry: Files['options']['entries'][number], item: HTMLElement) {
    // Only rows of the wanted kind can be chosen: folders when `folders` is set, files otherwise.
    if (entry.isFolder !== folders) return
    if (name !== undefined) nameField.value = entry.name
    if (!several) {
      chosen.clear()
      list.querySelectorAll('li').forEach((other) => (other.ariaSelected = null))
    }
    // With `several`, a click on a chosen row takes it back. Without it the set was just cleared,
    // so delete finds nothing and the row stays chosen.
    if (chosen.delete(entry.name)) item.ariaSelected = null
    else {
      chosen.add(entry.name)
      item.ariaSelected = 'true'
    }
  }

  const rows = entries.map((entry) => {
    const item: HTMLLIElement = element(
      'li',
      {
        role: 'option',
        className: entry.isFolder ? 'folder' : '',
        onclick: () => choose(entry, item),
        // A folder opens on double-click even when folders are what is being chosen. From '/a',
        // the entry 'b' gives '/a/b'; the row for the parent sends '/a/..' unresolved.
        ondblclick: () => (entry.isFolder ? finish({ folder: `${folder}/${entry.name}` }) : done()),
      },
      entry.name,
    )
    return item
  })
  const up = element('li', { className: 'folder', ondblclick: () => finish({ folder: `${folder}/..` }) }, '..')
  const list = element('ul', { role: 'listbox' }, up, ...rows)

  return element(
    'dialog',
    { ariaLabel: title, oncancel: () => finish() },
    element('h2', {}, title),
    path,
    list,
    ...(name === undefined ? [] : [nameField]),
    element(
      'footer',
      {},
      element('button', { onclick: () => finish() }, '取消'),
      element('button', { className: 'main', onclick: done }, button),
    ),
  )
}

const onEnter = (action: () => void) => (event: KeyboardEvent) => {
  // While an input method is composing, Enter confirms the characters and must not submit the
  // field.
  if (event.key === 'Enter' && !event.isComposing) action()
}
