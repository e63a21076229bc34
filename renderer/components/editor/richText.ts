import '@wangeditor-next/editor/dist/css/style.css'
import { Boot, createEditor, createToolbar, type IDomEditor } from '@wangeditor-next/editor'
import { useUploadDialog } from './uploadDialog'

/** The editor component with the workbench's toolbar. It is large: only `LXUEditor` imports it, with the first text. */

const toolbarKeys = `bold underline italic through code sub sup clearStyle color bgColor fontSize fontFamily
  indent delIndent justifyLeft justifyRight justifyCenter justifyJustify lineHeight emotion uploadVideo
  bulletedList numberedList imageMenu`.split(/\s+/)

const icon = `<svg viewBox="0 0 1024 1024"><path d="M64 128h512v96H160v512l192-224 160 192 96-112 160 192V480h96v448H64zM784 64l176 176-68 68-60-60v168h-96V248l-60 60-68-68z"/></svg>`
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
    exec: () => useUploadDialog().setUploadDialog(true),
  }),
})

export interface RichTextOptions {
  toolbar: HTMLElement
  text: HTMLElement
  html: string
  changed: (html: string) => void
  /** A picture was pasted or dropped into the text. */
  uploadPicture: (file: File) => void
  /** The toolbar's video button was pressed. */
  pickVideo: () => void
}

export function createRichText({ toolbar, text, html, changed, uploadPicture, pickVideo }: RichTextOptions) {
  const editor: IDomEditor = createEditor({
    selector: text,
    html,
    mode: 'default',
    config: {
      placeholder: '请输入内容...',
      autoFocus: false,
      onChange: (editor) => changed(editor.isEmpty() ? '' : editor.getHtml()),
      MENU_CONF: {
        uploadImage: { customUpload: uploadPicture },
        uploadVideo: { customBrowseAndUpload: pickVideo },
      },
    },
  })
  createToolbar({ editor, selector: toolbar, mode: 'default', config: { toolbarKeys } })

  // Texts and uploads may arrive when the user has left.
  function setHtml(html: string) {
    if (!editor.isDestroyed) editor.setHtml(html)
  }
  function insert(node: Record<string, unknown>) {
    if (editor.isDestroyed) return
    editor.restoreSelection()
    if (!editor.selection) editor.focus(true)
    editor.insertNode({ ...node, children: [{ text: '' }] })
  }
  return {
    insertPicture: (src: string) => insert({ type: 'image', src, style: { width: '100%' } }),
    insertVideo: (src: string, poster = '') => insert({ type: 'video', src, poster, width: '50%', height: 'auto' }),
    setHtml,
    destroy: () => editor.destroy(),
  }
}
