import { type HeadersReceivedResponse, net, type OnHeadersReceivedListenerDetails, session } from 'electron'
import { pageOrigin } from './pages'

/**
 * Browsers let a page read the answers of another host only where that host agrees. The services don't know the origin
 * of the application's pages, so the agreement is added here: for these pages alone, and for the hosts named.
 */
const hosts = new Set<string>()

const agreement = {
  'access-control-allow-origin': [pageOrigin],
  'access-control-allow-methods': ['*'],
  // "*" stands for every header but this one.
  'access-control-allow-headers': ['*, authorization'],
  'access-control-expose-headers': ['*'],
}

export const letPagesRead = (address: string) => void hosts.add(new URL(address).origin)

/** The project service names the host of the tasks at run time. It is asked here: a page could name any other one. */
export async function letPagesReadTasks(projectService: string, authCookie: string) {
  const named = await net.fetch(`${projectService}/codesign/project/getTaskFromDProIDUrl`, { headers: { authCookie } })
  const { message } = (await named.json()) as { message?: unknown }
  if (typeof message !== 'string' || !URL.canParse(message))
    throw new Error('The project service named no task service.')
  letPagesRead(message)
}

export function headersFor({ url, method, initiatorOrigin, responseHeaders = {} }: Received): HeadersReceivedResponse {
  if (initiatorOrigin !== pageOrigin || !hosts.has(new URL(url).origin)) return {}
  const others = Object.entries(responseHeaders).filter(([name]) => !/^access-control-/i.test(name))
  return {
    responseHeaders: { ...Object.fromEntries(others), ...agreement },
    // The question that a browser asks beforehand must succeed.
    ...(method === 'OPTIONS' && { statusLine: 'HTTP/1.1 204 No Content' }),
  }
}

type Received = Pick<OnHeadersReceivedListenerDetails, 'url' | 'method' | 'initiatorOrigin' | 'responseHeaders'>

/** Once the application is ready. */
export const addAgreements = () =>
  session.defaultSession.webRequest.onHeadersReceived((details, callback) => callback(headersFor(details)))
