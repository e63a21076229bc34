import {
  app,
  BrowserWindow,
  ipcMain,
  type IpcMainEvent,
  type IpcMainInvokeEvent,
  type WebContents,
  type WebFrameMain,
} from 'electron'
import * as v from 'valibot'
import { endpointsChannel } from '#contract/bridge'
import {
  type CheckedRequest,
  type MainMessageName,
  type MainMessagePayload,
  messagesToMain,
  type PageMessageName,
  type PageMessagePayload,
  type RequestName,
  type RequestReply,
  requests,
} from '#contract/channels'
import type { EndpointRecord } from '#contract/endpoints'
import { isApplicationPage } from './windows/pages'

/** Answers a request of the pages, once who asks and what with is checked. A failure rejects the page's wait. */
export function answer<N extends RequestName>(
  channel: N,
  reply: (payload: CheckedRequest<N>, page: WebContents) => RequestReply<N> | Promise<RequestReply<N>>,
) {
  ipcMain.handle(channel, (event, sent: unknown) => {
    const { refusal, payload } = check(channel, requests[channel].payload, event, sent)
    if (refusal) throw new Error(refusal)
    return reply(payload, event.sender)
  })
}

/** Hears a message of the pages that expects no answer. What is refused is only logged. */
export function hear<N extends MainMessageName>(
  channel: N,
  listener: (payload: MainMessagePayload<N>, page: WebContents) => void,
) {
  ipcMain.on(channel, (event, sent: unknown) => {
    const { refusal, payload } = check(channel, messagesToMain[channel], event, sent)
    if (!refusal) listener(payload, event.sender)
  })
}

type Told<N extends PageMessageName> =
  undefined extends PageMessagePayload<N> ? [payload?: PageMessagePayload<N>] : [PageMessagePayload<N>]

/** Tells a page something. A page that has gone is no fault: work for it may end later than its window. */
export function tell<N extends PageMessageName>(page: WebContents, channel: N, ...[payload]: Told<N>) {
  if (!page.isDestroyed()) page.send(channel, payload)
}

/** Tells every page of the application, in whichever window. */
export function tellAll<N extends PageMessageName>(channel: N, ...payload: Told<N>) {
  const pages = BrowserWindow.getAllWindows().map(({ webContents }) => webContents)
  for (const page of pages) if (isApplicationPage(page.getURL())) tell(page, channel, ...payload)
}

/** Answers the one question that a page's bridge asks before its scripts run. Other pages get nothing. */
export function giveEndpoints(endpoints: EndpointRecord) {
  // The question may come before the page counts as arrived. Its frame has no address then, but the window is on the way to it.
  const destinations = new WeakMap<WebContents, string>()
  app.on('web-contents-created', (_event, page) =>
    page.on('did-start-navigation', ({ url, isMainFrame }) => {
      if (isMainFrame) destinations.set(page, url)
    }),
  )
  ipcMain.on(endpointsChannel, (event) => {
    const { sender, senderFrame } = event
    event.returnValue = mayAsk(senderFrame, senderFrame?.url || destinations.get(sender)) ? endpoints : null
  })
}

/** Only the application's own pages may ask, not the frames in them nor a site that a window went on to. */
const mayAsk = (frame: WebFrameMain | null, url = frame?.url ?? '') =>
  frame !== null && !frame.parent && isApplicationPage(url)

function check(
  channel: string,
  schema: v.GenericSchema,
  { senderFrame }: IpcMainEvent | IpcMainInvokeEvent,
  sent: unknown,
): { refusal?: string; payload?: unknown } {
  if (!mayAsk(senderFrame)) return refuse(`"${channel}" is not for ${senderFrame?.url ?? 'a page that has gone'}`)
  const { success, output, issues } = v.safeParse(schema, sent)
  return success ? { payload: output } : refuse(`"${channel}" was asked with a wrong payload:\n${v.summarize(issues)}`)
}

function refuse(refusal: string) {
  console.error(refusal)
  return { refusal }
}
