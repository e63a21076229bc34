/** What the system would show, and the page draws instead: what each drawing is told, and what it gives back. */
export interface Drawings {
  box: {
    options: {
      title: string
      message: string
      detail: string
      buttons: string[]
      main: number
      checkbox?: string
      checked: boolean
    }
    /** Nothing when it was closed without a choice. */
    result: { response: number; checkboxChecked: boolean } | undefined
  }
  files: {
    options: {
      title: string
      button: string
      folder: string
      entries: { name: string; isFolder: boolean }[]
      /** The file name to save under; absent when something is opened. */
      name?: string
      folders: boolean
      several: boolean
    }
    /** Another folder to show, or the names chosen in this one. */
    result: { folder: string } | { names: string[] } | undefined
  }
  tray: {
    options: { icon: string; tip: string; items: string[] }
    /** The menu item, or nothing for the icon itself. */
    result: { item?: number } | undefined
  }
  notice: { options: { title: string; body: string }; result: boolean | undefined }
}

export type Drawing = keyof Drawings
