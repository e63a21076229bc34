import { staticPage } from './pages'
import { pageWindow } from './pageWindow'

export const openSplash = () =>
  pageWindow('splash', staticPage('loader'), {
    width: 400,
    height: 600,
    frame: false,
    transparent: true,
    resizable: false,
    backgroundColor: '#222',
    skipTaskbar: true,
  })
