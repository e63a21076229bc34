import type { EventEmitter } from 'node:events'
import type { DownloadItem } from './downloads/downloadItem'
import type * as offered from './electron'
import type { CommandLine } from './system/commandLine'
import type { Menu, MenuItem } from './menu/menu'
import type { BrowserWindow } from './windows/browserWindow'
import type { WebContents } from './windows/webContents'

/** Electron's classes, each with what stands in for it. */
interface Pairs {
  window: [Electron.BrowserWindow, BrowserWindow]
  page: [Electron.WebContents, WebContents]
  session: [Electron.Session, typeof offered.session.defaultSession]
  protocol: [Electron.Protocol, typeof offered.protocol]
  /**
   * Plain `object` asks for little: whatever object is offered in this place passes.
   */
  webRequest: [Electron.WebRequest, object]
  display: [Electron.Display, object]
  download: [Electron.DownloadItem, DownloadItem]
  switches: [Electron.CommandLine, CommandLine]
  menu: [Electron.Menu, Menu]
  menuItem: [Electron.MenuItem, MenuItem]
}

type StandIn<T> = { [K in keyof Pairs]: T extends Pairs[K][0] ? Pairs[K][1] : never }[keyof Pairs]

/**
 * `any` and `unknown` are passed through first. `T extends unknown` then takes unions apart, so
 * that `Electron.BrowserWindow | null` becomes `BrowserWindow | null`. The brackets around
 * `StandIn<T>` are needed because a bare `never` would distribute to nothing instead of being
 * compared. Promises, arrays and functions are searched inside; other types stay as they are.
 */
type Swap<T> = unknown extends T
  ? T
  : T extends unknown
    ? [StandIn<T>] extends [never]
      ? T extends Promise<infer P>
        ? Promise<Swap<P>>
        : T extends (infer I)[]
          ? Swap<I>[]
          : T extends (...args: infer A) => infer R
            ? (...args: { [I in keyof A]: Swap<A[I]> }) => Swap<R>
            : T
      : StandIn<T>
    : never

/**
 * What this program offers has Electron's own parameters and results. Only the members that exist here are compared; a
 * call of any other one fails when it runs.
 */
type Same<Mine, Theirs, Own extends string = never> = {
  /**
   * A member that Electron doesn't know gets the type `never`, which nothing satisfies. Additions
   * of our own must therefore be named in `Own`.
   */
  [K in Exclude<keyof Mine, keyof EventEmitter | Own>]: K extends keyof Theirs ? Swap<Theirs[K]> : never
}

/**
 * Leaves no value behind at run time: the statements below are for the type checker and would fail
 * if they were run.
 */
declare const mine: typeof offered
mine.app satisfies Same<typeof mine.app, Electron.App, 'run' | 'hasEnded' | 'quitRefused' | 'windowClosed'>
mine.dialog satisfies Same<typeof mine.dialog, Electron.Dialog>
mine.shell satisfies Same<typeof mine.shell, Electron.Shell>
mine.safeStorage satisfies Same<typeof mine.safeStorage, Electron.SafeStorage>
mine.protocol satisfies Same<typeof mine.protocol, Electron.Protocol>
// The class is imported as a type only, so a cast `null` stands for an instance.
null as unknown as BrowserWindow satisfies Same<BrowserWindow, Electron.BrowserWindow>
null as unknown as WebContents satisfies Same<
  WebContents,
  Electron.WebContents,
  'pane' | 'targetId' | 'act' | 'conversation' | 'end'
>
mine.screen satisfies Same<typeof mine.screen, Electron.Screen, 'measured' | 'placeFor'>
mine.session.defaultSession satisfies Same<
  typeof mine.session.defaultSession,
  Electron.Session,
  'begin' | 'download' | 'mayUse' | 'sending' | 'received'
>
null as unknown as DownloadItem satisfies Same<
  DownloadItem,
  Electron.DownloadItem,
  'receive' | 'interrupt' | 'complete' | 'end'
>
null as unknown as InstanceType<typeof mine.Tray> satisfies Same<
  InstanceType<typeof mine.Tray>,
  Electron.Tray,
  'standInFor' | 'press'
>
null as unknown as InstanceType<typeof mine.Notification> satisfies Same<
  InstanceType<typeof mine.Notification>,
  Electron.Notification
>
null as unknown as Menu satisfies Same<Menu, Electron.Menu, 'all'>
null as unknown as MenuItem satisfies Same<MenuItem, Electron.MenuItem>
