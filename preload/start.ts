import { contextBridge, ipcRenderer, webUtils } from 'electron'
import { type DesktopBridge, endpointsChannel } from '#contract/bridge'
import type { EndpointRecord } from '#contract/endpoints'

const bridge: Omit<DesktopBridge, 'endpoints'> = {
  platform: process.platform,
  request: (channel, payload) => ipcRenderer.invoke(channel, payload).catch(withOwnMessage),
  send: (channel, payload) => ipcRenderer.send(channel, payload),
  listen(channel, listener) {
    const heard = (_event: unknown, payload: unknown) => listener(payload)
    ipcRenderer.on(channel, heard)
    return () => void ipcRenderer.off(channel, heard)
  },
  pathOf: (file) => webUtils.getPathForFile(file),
}

/** Pages show the message of a refused request: it must be the handler's, without the platform's words around it. */
function withOwnMessage(error: Error): never {
  throw new Error(error.message.replace(/^Error invoking remote method '.*?': (\w*Error: )?/s, ''))
}

// A site that a payment window went on to gets no endpoints, and with them no bridge.
const endpoints = ipcRenderer.sendSync(endpointsChannel) as EndpointRecord | null
if (endpoints) contextBridge.exposeInMainWorld('desktop', { ...bridge, endpoints } satisfies DesktopBridge)
