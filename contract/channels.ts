import * as v from 'valibot'
import type { CompanionVersion } from './companion'
import type { DownloadReply, DownloadTask, PakProgress, PickedFile } from './downloads'
import type { GpuInfo, HotUpdateStatus, ScreenResolution, UpdateMessage } from './system'

/**
 * Every named channel between the pages and the main process, once. What a page sends is described by a schema, which
 * the main process checks; what it gets back is a type only, since the pages trust the main process.
 */

/** Typed, never filled: what a channel answers or carries to a page. */
const gives = <T>() => undefined as T

function request<S extends v.GenericSchema, Reply>(payload: S, reply: Reply) {
  return { payload, reply }
}

const nothing = v.nullish(v.unknown())
const text = v.string()
const address = v.pipe(v.string(), v.url())
const none = gives<void>()

const named = v.looseObject({ finalName: text })
const count = v.optional(v.pipe(v.number(), v.safeInteger(), v.minValue(0)))

/** Fields of the asking page's own record travel along. */
const downloadRequest = v.looseObject({
  url: text,
  fileName: text,
  targetPath: text,
  chunkSize: count,
  concurrent: count,
  totalSize: count,
  totalLoaded: count,
  chunkLength: count,
})
export type DownloadRequest = v.InferOutput<typeof downloadRequest>

/** An address is known by its last piece. Of several files with one name, the size that their records tell decides. */
const attachment = v.object({ version: text, name: text, size: v.nullish(v.union([v.number(), text])) })

/** A measure left out, or 0, takes the one that belongs to its window. */
const measure = (usual: number) =>
  v.optional(
    v.pipe(
      v.number(),
      v.transform((given) => given || usual),
    ),
    usual,
  )
const choice = (usual: boolean) => v.optional(v.boolean(), usual)

/** Opens a further window; one is kept for each `url`. */
const childWindowRequest = v.object({
  /** A route of the application, or with `type` "external" a complete web address. */
  url: text,
  type: v.optional(text),
  width: measure(1300),
  height: measure(750),
  minWidth: measure(842),
  resizable: choice(false),
  fullscreen: choice(false),
  kiosk: choice(false),
  /** At once, before the page is ready. */
  show: choice(false),
  opacity: measure(1),
  frame: choice(false),
  webview: choice(true),
  /** Handed to the window's page as `new-window-message`, also when an open window is used again. */
  params: v.optional(text),
  /** Handed to a new window's page as `send-data`. */
  sendData: v.optional(v.unknown()),
  /** This window is the cloud window. */
  yun: choice(false),
})

/** Opens a frameless window for a form or a payment; one is kept for each `url`, a route of the application. */
const formWindowRequest = v.object({
  url: text,
  width: measure(842),
  height: measure(595),
  minWidth: measure(842),
  resizable: choice(false),
  show: choice(false),
  opacity: measure(1),
  webview: choice(false),
  sendData: v.optional(v.unknown()),
  /** A payment window closes once its address contains `PayUrl`. */
  IsPay: choice(false),
  PayUrl: v.optional(text, ''),
})

/** A page asks and waits for the answer. */
export const requests = {
  IsUseSysTitle: request(nothing, gives<boolean>()),
  'windows-mini': request(nothing, none),
  'window-max': request(nothing, gives<{ status: boolean } | undefined>()),
  'window-close': request(nothing, none),
  'window-hide': request(nothing, none),
  'window-show': request(nothing, none),
  'get-screen-size': request(nothing, gives<{ width: number; height: number }>()),
  'get-screen-refresh-rate': request(nothing, gives<number>()),
  'get-screen-resolution': request(nothing, gives<ScreenResolution>()),
  'open-file': request(v.object({ filePath: text }), none),
  /** Shows what a folder holds; what is none isn't opened. */
  'open-folder': request(v.object({ folder: text }), none),
  'open-messagebox': request(
    v.object({
      type: v.optional(v.picklist(['none', 'info', 'error', 'question', 'warning']), 'info'),
      title: v.optional(text, ''),
      buttons: v.optional(v.array(text), []),
      message: v.optional(text, ''),
      noLink: v.optional(v.boolean()),
    }),
    gives<{ response: number; checkboxChecked: boolean } | undefined>(),
  ),
  'open-errorbox': request(v.object({ title: text, message: text }), none),
  'get-gpu-info': request(nothing, gives<GpuInfo[]>()),
  'execute-nircmd': request(text, gives<string>()),
  /** Gives the text in a form that only this user of this machine can read back; the empty text where that can't be. */
  'protect-text': request(text, gives<string>()),
  /** A text that was never protected comes back as it is, one that can't be read back as the empty text. */
  'unprotect-text': request(text, gives<string>()),

  'open-win': request(formWindowRequest, none),
  'open-new-win': request(childWindowRequest, none),
  'check-yun-win': request(nothing, gives<boolean>()),
  'close-yun-win': request(nothing, none),

  'check-update': request(nothing, none),
  'download-update': request(nothing, none),
  'confirm-update': request(nothing, none),
  'hot-update': request(nothing, none),

  'statr-server': request(nothing, gives<string | undefined>()),
  'stop-server': request(nothing, gives<1 | undefined>()),
  'is-yun-login': request(nothing, gives<boolean>()),
  /** From now on pages may read the answers of the task service, wherever the project service says that it is. */
  'task-service': request(v.object({ authCookie: text }), none),
  'startup-params': request(nothing, gives<string[]>()),

  'companion-versions': request(nothing, gives<CompanionVersion[]>()),
  /** The user picks an install folder. Gives why the picked one can't be, if so. */
  'choose-companion-folder': request(v.object({ version: text }), gives<string | undefined>()),
  /** Shows the install folder of a version. */
  'open-companion-folder': request(v.object({ version: text }), none),
  /** On a cloud PC the client is at a fixed place. */
  'use-cloud-companion': request(v.object({ version: text }), none),
  /** Unpacks the archive that lies in the version's install folder. */
  'unpack-companion': request(v.object({ version: text }), none),
  /** Whether a file was downloaded into the client's folder of attachments. */
  'has-attachment': request(attachment, gives<boolean>()),
  /** Shows that file in its folder. False when it isn't there. */
  'open-attachment': request(attachment, gives<boolean>()),
  /** Starts the launcher of a version with a launch id, and nothing else. False when it isn't installed. */
  'start-companion': request(v.object({ version: v.nullish(text), openId: text }), gives<boolean>()),
  /** The user picks a picture, first shown those that the client took. Nothing when they pick none. */
  'pick-shot': request(v.object({ companionPath: text }), gives<{ path: string; content: Uint8Array }[]>()),

  /** How many bytes a file will have when it has been fetched, where its server tells that for certain and soon. */
  'exact-size': request(v.object({ url: text }), gives<number | undefined>()),
  'start-download': request(v.object({ downloadUrL: v.optional(v.union([v.literal(''), address])) }), none),
  'download-file': request(v.object({ url: address, filename: text }), gives<{ success: boolean; message: string }>()),
  'open-select-file-dialog': request(nothing, gives<(DownloadReply & { data?: PickedFile[] }) | undefined>()),
  downloadAction: request(downloadRequest, gives<DownloadReply>()),
  'pause-download': request(named, none),
  'resume-download': request(named, none),
  'starts-download': request(named, none),
  'update-download': request(named, none),
  'delete-download': request(named, none),
  'download-record': request(v.array(downloadRequest), none),
  'hJ-download': request(
    v.looseObject({
      path: text,
      // As the launch service answers: it may leave out a list that is empty.
      update_list: v.optional(v.array(v.looseObject({ PakUrl: text })), []),
      to_delete_paks: v.optional(v.array(text), []),
    }),
    none,
  ),
}

const fileDownload = v.object({ url: address, directory: v.optional(text), filename: v.optional(text) })

/** A page tells, nobody answers. */
export const messagesToMain = {
  setFullScreen: v.boolean(),
  'close-all-child-window': nothing,
  /** Closes the window that `open-new-win` has opened for this `url`. */
  'close-new-win': text,
  'close-yun-win-res': nothing,
  download: fileDownload,
  /** Reports on the channels named after the file's address: see `downloadChannels`. */
  download_exe: fileDownload,
}

/** The main process tells a page. */
const messagesToPage = {
  /** A later start handed over its arguments. */
  'second-instance': gives<string[]>(),
  'w-max': gives<boolean>(),
  'send-data': gives<unknown>(),
  'new-window-message': gives<string>(),
  'new-window-loaded': gives<{ id: number } | undefined>(),
  'close-yun-win': gives<undefined>(),
  'update-msg': gives<UpdateMessage>(),
  'hot-update-status': gives<HotUpdateStatus>(),
  'is-yun-login': gives<boolean>(),
  /** A percent text of the single download, or the download manager's running task. */
  'download-progress': gives<string | DownloadTask>(),
  'download-paused': gives<true>(),
  'download-done': gives<{ filePath: string }>(),
  'download-error': gives<true | DownloadTask>(),
  'download-path-selected': gives<string>(),
  'add-attachment': gives<undefined>(),
  'update-attachment': gives<Map<string, DownloadTask>>(),
  'download-success': gives<DownloadTask>(),
  'hJ-download-progress': gives<PakProgress>(),
  /** A version was installed, or got another folder. */
  'companion-changed': gives<CompanionVersion[]>(),
}

export type RequestName = keyof typeof requests
export type RequestPayload<N extends RequestName> = v.InferInput<(typeof requests)[N]['payload']>
/** The payload as the main process gets it: checked, and with what was left out filled in. */
export type CheckedRequest<N extends RequestName> = v.InferOutput<(typeof requests)[N]['payload']>
export type RequestReply<N extends RequestName> = (typeof requests)[N]['reply']
export type MainMessageName = keyof typeof messagesToMain
export type MainMessagePayload<N extends MainMessageName> = v.InferInput<(typeof messagesToMain)[N]>
export type PageMessageName = keyof typeof messagesToPage
export type PageMessagePayload<N extends PageMessageName> = (typeof messagesToPage)[N]
