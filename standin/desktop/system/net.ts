/*
 * Sends requests out through Node: `fetch` first turns addresses of the program's own scheme over
 * to `answer`, which keeps them inside the program, and `request` picks the http or https module.
 */
import http from 'node:http'
import https from 'node:https'
import { guard } from '../missing'
import { answer, isOwnScheme } from '../pages/protocol'

export const net = guard('net', {
  fetch(input: string | Request, init?: RequestInit) {
    const request = new Request(input, init)
    // `protocol` ends in a colon, which the slice cuts off before the lookup: `https:` is asked
    // about as `https`.
    return isOwnScheme(new URL(request.url).protocol.slice(0, -1)) ? answer(request) : fetch(request)
  },
  request(options: string | (http.RequestOptions & { url?: string })) {
    const { url, ...rest } = typeof options === 'string' ? { url: options } : options
    const isSecure = (url ? new URL(url).protocol : rest.protocol) === 'https:'
    const { request } = isSecure ? https : http
    return url ? request(url, rest) : request(rest)
  },
})
