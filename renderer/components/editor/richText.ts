import '@wangeditor-next/editor/dist/css/style.css'
import {
  Boot,
  createEditor,
  createToolbar,
  type IDomEditor,
  SlateEditor,
  SlateNode,
  SlatePath,
  type SlateRange,
  SlateTransforms,
} from '@wangeditor-next/editor'
import { cleanHtml } from '@/components/html/cleanHtml'
import { toLines } from './lines'
import { useUploadDialog } from './uploadDialog'

/** The editor component with the workbench's toolbar. It is large: only `LXUEditor` imports it, with the first text. */

const common = `bold underline italic through code sub sup clearStyle color bgColor fontSize fontFamily
  indent delIndent justifyLeft justifyRight justifyCenter justifyJustify lineHeight emotion`.split(/\s+/)
const lists = ['bulletedList', 'numberedList']

const icon = `<svg viewBox="0 0 1024 1024"><path d="M64 128h512v96H160v512l192-224 160 192 96-112 160 192V480h96v448H64zM784 64l176 176-68 68-60-60v168h-96V248l-60 60-68-68z"/></svg>`
/** What the picture button does in texts that have no dialog for it. */
const pictureButtons = new WeakMap<IDomEditor, () => void>()
const openDialog = () => useUploadDialog().setUploadDialog(true)
Boot.registerMenu({
  key: 'imageMenu',
  factory: () => ({
    title: '上传图片',
    iconSvg: icon,
    tag: 'button',
    // Also before the text was clicked.
    alwaysEnable: true,
    getValue: () => '',
    isActive: () => false,
    isDisabled: () => false,
    exec: (editor: IDomEditor) => (pictureButtons.get(editor) ?? openDialog)(),
  }),
})

/**
 * Tab leaves the text, as it leaves any field. Only lists and tables have a use for it; elsewhere the component would write
 * blanks, and whoever has no mouse could never go on.
 */
function pressTab(editor: IDomEditor, event: KeyboardEvent) {
  if (event.key !== 'Tab') return
  const above = (type: string) =>
    editor.selection && SlateEditor.above(editor, { match: (node) => 'type' in node && node.type === type })
  const [item, place] = above('list-item') ?? []
  const { level = 0 } = (item ?? {}) as { level?: number }
  if (event.shiftKey && level) {
    SlateTransforms.setNodes(editor, { level: level - 1 } as Partial<SlateNode>, { at: place })
    event.preventDefault()
  } else if (event.shiftKey || (!item && !above('table'))) event.stopPropagation()
}

interface RichTextOptions {
  /** What the field is called. */
  name: string
  toolbar: HTMLElement
  text: HTMLElement
  html: string
  /** The user changed the text. */
  changed: (html: string) => void
  /** Files were pasted or dropped into the text. */
  takeFiles: (files: File[]) => void
  /** A text with pictures was pasted or dropped; `rtf` is the same text in another form, if there is one. */
  takeText: (html: string, rtf: string) => void
  /** The toolbar's video button was pressed. */
  pickVideo: () => void
  /** The same for pictures. Without it their button opens the dialog in which they are put in order. */
  pickPictures?: () => void
}

// The component's tables put a layer over this for every text, which would keep each text that ever was.
const { setNodes } = SlateTransforms
let open = 0

/** How a text reads to the component. */
function parse(html: string) {
  const { setNodes } = SlateTransforms
  const { children } = createEditor({ html: toLines(cleanHtml(html)) })
  SlateTransforms.setNodes = setNodes
  return children
}

const nodes = (...described: object[]) =>
  described.map((node) => ({ ...node, children: [{ text: '' }] })) as SlateNode[]

export function createRichText(options: RichTextOptions) {
  const { name, toolbar, text, html, changed, takeFiles, takeText, pickVideo, pickPictures } = options
  const editor: IDomEditor = createEditor({
    selector: text,
    html: toLines(cleanHtml(html)),
    mode: 'default',
    config: {
      placeholder: '请输入内容...',
      autoFocus: false,
      sanitizeHtml: cleanHtml,
      onChange: heard,
      MENU_CONF: { uploadVideo: { customBrowseAndUpload: pickVideo } },
    },
  })
  open++
  if (pickPictures) pictureButtons.set(editor, pickPictures)
  const toolbarKeys = pickPictures
    ? [...common, 'imageMenu', 'uploadVideo', ...lists]
    : [...common, 'uploadVideo', ...lists, 'imageMenu']
  createToolbar({ editor, selector: toolbar, mode: 'default', config: { toolbarKeys } })
  text.addEventListener('keydown', (event) => pressTab(editor, event), { capture: true })
  // The component draws them a moment later: a field whose role doesn't exist, and buttons with a tooltip that no screen
  // reader finds.
  setTimeout(() => {
    const field = text.querySelector('[data-slate-editor]')
    if (field) Object.assign(field, { role: 'textbox', ariaMultiLine: 'true', ariaLabel: name })
    for (const button of toolbar.querySelectorAll('button')) {
      button.ariaLabel = button.dataset.tooltip?.split('\n')[0] ?? null
    }
  })

  const read = () => (editor.isEmpty() ? '' : editor.getHtml())
  let known = read()
  /** Where the user was last: the text itself forgets it while the focus is elsewhere. */
  let cursor: SlateRange | null = null

  function heard() {
    cursor = editor.selection ?? cursor
    const html = read()
    if (html !== known) changed((known = html))
  }

  const { insertData } = editor
  editor.insertData = (data) => {
    const html = data.getData('text/html')
    const ownText = data.getData('application/x-slate-fragment')
    if (!ownText && data.files.length && !data.getData('text/plain').trim()) takeFiles([...data.files])
    else if (!ownText && /<img/i.test(html)) takeText(html, data.getData('text/rtf'))
    else insertData(data)
  }

  /** Shows another text, which can't be undone, and tells how it reads here. */
  function show(html: string) {
    if (editor.isDestroyed) return known
    // The component's own way takes the focus from whatever field has it.
    editor.children = parse(html)
    editor.selection = cursor = null
    SlateEditor.normalize(editor, { force: true })
    Object.assign(editor, { history: { undos: [], redos: [] } })
    editor.updateView()
    return (known = read())
  }

  function atCursor(insert: () => void) {
    // Uploads may end when the user has left.
    if (editor.isDestroyed) return
    SlateTransforms.select(editor, cursor ?? SlateEditor.end(editor, []))
    leaveMedia()
    insert()
    leaveMedia()
  }
  /** Pictures and videos take no text: a cursor on one moves behind it. */
  function leaveMedia() {
    const [, place] = SlateEditor.void(editor) ?? []
    if (!place) return
    const next = SlatePath.next(place)
    if (!SlateNode.has(editor, next) || SlateEditor.void(editor, { at: next })) {
      SlateTransforms.insertNodes(editor, nodes({ type: 'paragraph' }), { at: next })
    }
    SlateTransforms.select(editor, SlateEditor.start(editor, next))
  }
  const insert = (...media: object[]) => atCursor(() => SlateTransforms.insertNodes(editor, nodes(...media)))

  return {
    show,
    insertPictures: (urls: string[]) =>
      insert(...urls.map((src) => ({ type: 'image', src, style: { width: '100%' } }))),
    insertVideo: (src: string, poster = '') => insert({ type: 'video', src, poster, width: '50%', height: 'auto' }),
    insertHtml: (html: string) => atCursor(() => editor.dangerouslyInsertHtml(cleanHtml(html))),
    focus() {
      editor.focus()
      // Else the page's own cursor stays where it was before an insertion.
      editor.updateView()
    },
    destroy() {
      editor.destroy()
      if (!--open) SlateTransforms.setNodes = setNodes
    },
  }
}
