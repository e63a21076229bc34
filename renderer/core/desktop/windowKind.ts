type Kind = 'main' | 'child' | 'stream'

function find(): Kind {
  if (location.search.startsWith('?streaming&')) return 'stream'
  return location.hash.startsWith('#/win_window') ? 'child' : 'main'
}

/**
 * The main window signs in and shows the work; it opens child windows, and those that stream a rented computer. A window
 * stays what it was opened as, whichever page it is reloaded at.
 */
export const windowKind = (sessionStorage.getItem('windowKind') as Kind | null) ?? find()
sessionStorage.setItem('windowKind', windowKind)
