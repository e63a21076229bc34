/**
 * Builds page elements from properties and children, and lays a finished one over the page inside
 * a shadow root with its own style sheet. The other drawing code makes its content with `element`,
 * hands it to `overPage` and keeps the returned function to take it away again. Dialogs are opened
 * as modal, while other content, such as a notice, leaves the page usable.
 */
type Props<T extends keyof HTMLElementTagNameMap> = Partial<Omit<HTMLElementTagNameMap[T], 'style'>>

export function element<T extends keyof HTMLElementTagNameMap>(
  tag: T,
  props: Props<T>,
  ...children: (Node | string)[]
) {
  const made = document.createElement(tag)
  // These are set as DOM properties, not attributes, hence names like className and ariaLabel, and
  // handlers given as functions.
  Object.assign(made, props)
  // Strings become text nodes, so markup in a title or file name is shown as typed and not
  // interpreted.
  made.append(...children)
  return made
}

/**
 * Inherited values such as font and colour would still pass from the page into a shadow root,
 * which is why :host resets everything first. A modal dialog lies in the browser's top layer by
 * itself; an aside doesn't and needs its high z-index.
 */
const styles = `
  :host { all: initial }
  * { box-sizing: border-box; margin: 0 }
  dialog, aside {
    font: 14px/1.5 'PingFang SC', 'Microsoft YaHei', 'Noto Sans CJK SC', sans-serif;
    color: #333; background: #fff; border: 0; border-radius: 8px; box-shadow: 0 12px 48px #0005;
  }
  dialog { margin: auto; padding: 24px; min-width: 360px; max-width: min(640px, 90vw) }
  dialog::backdrop { background: #0006 }
  h2 { font-size: 16px; font-weight: 600; margin-bottom: 12px }
  p { white-space: pre-wrap; overflow-wrap: anywhere }
  p + p, label { display: block; margin-top: 8px; color: #666 }
  footer { display: flex; justify-content: flex-end; gap: 8px; margin-top: 24px }
  button { font: inherit; padding: 4px 16px; border: 1px solid #dcdfe6; border-radius: 4px; background: #fff; color: #333; cursor: pointer }
  button:hover { border-color: #888 }
  button.main { background: #333; border-color: #333; color: #fff }
  input:not([type=checkbox]) { font: inherit; width: 100%; padding: 4px 8px; border: 1px solid #dcdfe6; border-radius: 4px }
  ul { list-style: none; padding: 0; margin: 12px 0; height: 320px; width: 560px; max-width: 100%; overflow: auto; border: 1px solid #ebeef5; border-radius: 4px }
  li { padding: 4px 12px; cursor: default; white-space: nowrap; overflow: hidden; text-overflow: ellipsis }
  li::before { content: ''; display: inline-block; width: 11px; height: 14px; margin: 0 11px 0 2px; border-radius: 2px; background: #d3d7de; vertical-align: -2px }
  li.folder::before { width: 15px; height: 12px; margin: 0 9px 0 0; background: #e8b84a; vertical-align: -1px }
  li:hover { background: #f5f7fa }
  li[aria-selected=true] { background: #e1e6ee }
  .tray { min-width: 240px; text-align: center }
  .tray img { display: block; width: 96px; height: 96px; margin: 0 auto 12px }
  .tray button { display: block; width: 100%; margin-top: 8px }
  aside { position: fixed; right: 24px; bottom: 24px; width: 320px; padding: 16px; z-index: 99999; cursor: pointer }
`

/** Puts something over the page that the page's own styles don't reach. Gives the function that takes it away. */
export function overPage(content: HTMLElement) {
  const place = document.createElement('div')
  const root = place.attachShadow({ mode: 'open' })
  const sheet = new CSSStyleSheet()
  sheet.replaceSync(styles)
  root.adoptedStyleSheets = [sheet]
  root.append(content)
  // Attached to the root element because a drawing may be asked for while the page is loading and
  // has no body yet.
  document.documentElement.append(place)
  // showModal throws for a dialog that isn't in the document, so this must come after the append.
  if (content instanceof HTMLDialogElement) content.showModal()
  // Removing the host takes the dialog and its backdrop along; a second call does nothing.
  return () => place.remove()
}
