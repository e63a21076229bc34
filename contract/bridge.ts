import type { EndpointRecord } from './endpoints'

/** What the preload script puts into an application page as `window.desktop`. Pages use it through core/desktop/desktop.ts. */
export interface DesktopBridge {
  platform: NodeJS.Platform
  endpoints: EndpointRecord
  request: (channel: string, payload?: unknown) => Promise<unknown>
  send: (channel: string, payload?: unknown) => void
  /** Gives the function that ends the subscription. */
  listen: (channel: string, listener: (payload: unknown) => void) => () => void
  /** Where a file that the user has chosen lies on this computer. */
  pathOf?: (file: File) => string
}

/** The one question that a page asks before its scripts run, answered at once: its `EndpointRecord`. */
export const endpointsChannel = 'endpoints'
