import {
  type HeadersReceivedResponse,
  net,
  type OnBeforeSendHeadersListenerDetails,
  type OnHeadersReceivedListenerDetails,
  session,
} from 'electron'
import { pageOrigin } from './pages'

/**
 * Browsers let a page read the answers of another host only where that host agrees. The services don't know the origin
 * of the application's pages, and some refuse whoever names it. So it isn't named, and the agreement is added here: for
 * these pages alone, and for the hosts named. Old records name with http what is served with https today.
 */
const hosts = new Set<string>()

const agreement = {
  // After a redirect from another host, the page's own origin would not do.
  'access-control-allow-origin': ['*'],
  'access-control-allow-methods': ['*'],
  // "*" stands for every header but this one.
  'access-control-allow-headers': ['*, authorization'],
  'access-control-expose-headers': ['*'],
}

export const letPagesRead = (address: string) => void hosts.add(new URL(address).host)

/** The project service names the host of the tasks at run time. It is asked here: a page could name any other one. */
export async function letPagesReadTasks(projectService: string, authCookie: string) {
  const named = await net.fetch(`${projectService}/codesign/project/getTaskFromDProIDUrl`, { headers: { authCookie } })
  const { message } = (await named.json()) as { message?: unknown }
  if (typeof message !== 'string' || !URL.canParse(message))
    throw new Error('The project service named no task service.')
  letPagesRead(message)
}

type Asked = Pick<OnHeadersReceivedListenerDetails, 'url' | 'initiatorOrigin'>
type Sending = Asked & Pick<OnBeforeSendHeadersListenerDetails, 'requestHeaders'>
type Received = Asked & Pick<OnHeadersReceivedListenerDetails, 'method' | 'responseHeaders'>

const isRead = ({ url, initiatorOrigin }: Asked) => initiatorOrigin === pageOrigin && hosts.has(new URL(url).host)
const without = <T>(name: RegExp, headers: Record<string, T>) =>
  Object.fromEntries(Object.entries(headers).filter(([one]) => !name.test(one)))

export const headersTo = ({ requestHeaders, ...asked }: Sending) =>
  isRead(asked) ? { requestHeaders: without(/^origin$/i, requestHeaders) } : {}

export function headersFrom({ method, responseHeaders = {}, ...asked }: Received): HeadersReceivedResponse {
  if (!isRead(asked)) return {}
  return {
    responseHeaders: { ...without(/^access-control-/i, responseHeaders), ...agreement },
    // The question that a browser asks beforehand must succeed.
    ...(method === 'OPTIONS' && { statusLine: 'HTTP/1.1 204 No Content' }),
  }
}

/** Once the application is ready. */
export function addAgreements() {
  const { webRequest } = session.defaultSession
  webRequest.onBeforeSendHeaders((details, callback) => callback(headersTo(details)))
  webRequest.onHeadersReceived((details, callback) => callback(headersFrom(details)))
}
