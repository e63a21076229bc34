/** The main window signs in and shows the work; it opens child windows, and those that stream a rented computer. */
export const windowKind = location.search.startsWith('?streaming&')
  ? 'stream'
  : location.hash.startsWith('#/win_window')
    ? 'child'
    : 'main'
