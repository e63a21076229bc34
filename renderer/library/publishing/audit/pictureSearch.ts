import { askDesktop, hear } from '@/core/desktop/desktop'

/** Shows the library in a window of its own, where goods can be looked for by a picture. Done when it is there. */
export const openPictureSearch = () =>
  new Promise<void>((resolve) => {
    const stop = hear('new-window-loaded', () => {
      stop()
      resolve()
    })
    askDesktop('open-new-win', { url: '/win_window/library', resizable: true, params: JSON.stringify('') }).catch(
      () => {
        stop()
        resolve()
      },
    )
  })
