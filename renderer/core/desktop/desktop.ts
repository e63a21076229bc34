import { getCurrentScope, onScopeDispose } from 'vue'
import type { DesktopBridge } from '#contract/bridge'
import type {
  MainMessageName,
  MainMessagePayload,
  PageMessageName,
  PageMessagePayload,
  RequestName,
  RequestPayload,
  RequestReply,
} from '#contract/channels'
import { downloadChannels } from '#contract/downloads'

declare global {
  interface Window {
    desktop: DesktopBridge
  }
}

type Payload<P> = undefined extends P ? [payload?: P] : [payload: P]

/** Asks the main process and waits for its answer. */
export function askDesktop<N extends RequestName>(channel: N, ...[payload]: Payload<RequestPayload<N>>) {
  return window.desktop.request(channel, payload) as Promise<RequestReply<N>>
}

/** Tells the main process something; there is no answer. */
export function tell<N extends MainMessageName>(channel: N, ...[payload]: Payload<MainMessagePayload<N>>) {
  window.desktop.send(channel, payload)
}

/**
 * Hears what the main process tells this page, until the function it gives is called. Subscribed in a component's setup,
 * it ends with the component.
 */
export function hear<N extends PageMessageName>(channel: N, listener: (payload: PageMessagePayload<N>) => void) {
  const stop = window.desktop.listen(channel, listener as (payload: unknown) => void)
  if (getCurrentScope()) onScopeDispose(stop)
  return stop
}

/** Where a chosen file lies on this computer, or its name when nobody knows. */
export const pathOf = (file: File) => window.desktop.pathOf?.(file) || file.name

interface DownloadListeners {
  progress?: (report: { percent: string }) => void
  done?: () => void
  error?: (reason: string) => void
  paused?: () => void
}

/** Follows the download of one address, which must be the very text that was asked for. */
export function followDownload(url: string, listeners: DownloadListeners) {
  const channels = downloadChannels(url)
  const stops = (Object.keys(listeners) as (keyof DownloadListeners)[]).map((event) =>
    window.desktop.listen(channels[event], listeners[event] as (payload: unknown) => void),
  )
  return () => stops.forEach((stop) => stop())
}
