import type { PageEvent, ToPage } from '../wire'

export interface Frame {
  x?: number
  y?: number
  /** Of the page area. */
  width: number
  height: number
  state: 'normal' | 'minimized' | 'maximized' | 'fullscreen'
  visible: boolean
  /** A window that is not is passing, like a splash, or hidden. */
  onTaskbar: boolean
}

/** Hears what becomes of a window's page. */
export interface Viewer {
  /** The window is there, by the id that a test driver knows it by. */
  placed(targetId: string): void
  /** Only of foreign pages: the application's own report by themselves. */
  pageEvent(name: PageEvent, address: string, title: string): void
  /** The page wants to go elsewhere by itself. */
  mayGo(address: string): boolean
  /** Whether PDF files are shown. Else they are downloaded. */
  showsPdf(): boolean
  downloads(address: string): void
  /** The page wants a further window. The browser's own is closed again. */
  opened(address: string): void
  /** The page asks to stay, when its window closes or it is to make way for another one. Gives whether it goes all the same. */
  mustLeave(closes: boolean): boolean
  /** Closed by hand, or by `close`. */
  gone(): void
  /** The page's process has ended by itself. */
  crashed(): void
  isConnected(): boolean
  /** When somebody last clicked in the page. */
  touchedAt: number
  tell(message: ToPage): void
}

/** A window on the screen. */
export interface Pane {
  load(address: string): Promise<void>
  reload(ignoringCache: boolean): Promise<void>
  place(frame: Frame): Promise<void>
  state(): Promise<Frame['state']>
  focus(): Promise<void>
  run(script: string): Promise<unknown>
  openDevTools(): Promise<void>
  /** `asking` lets the page refuse in its `beforeunload`. */
  close(asking: boolean): Promise<void>
  /** The connection to an application page has ended. */
  left(): void
}

/** What shows the windows: a browser of this program's own, or the tabs of any other. */
export interface Host {
  /** Somebody may sit before the screen. */
  readonly isWatched: boolean
  open(address: string, frame: Frame, viewer: Viewer): Promise<Pane>
  /** A page reports that a tab which it had opened was closed. */
  closed?(address: string): void
  end(): Promise<void>
}

/** Empty in plain Node, as in unit tests: windows then only keep their state. */
export const display: { host?: Host } = {}
