import type { AxiosProgressEvent, Method } from 'axios'
import type { BaseKey } from '#contract/endpoints'
import { request, type ApiResponse, type RequestOptions } from './request'

/**
 * A service operation is a line of data:
 *
 *     export const getUser = get<ImUser, [lxuUid: Id]>('IM', '/user/{lxuUid}')
 *
 * The types name what it answers with and what it takes. Ids fill the path from left to right. A record fills what is
 * left of it by name, and travels as query of a GET or DELETE, as body of a POST or PUT; a second record is the query
 * beside a body.
 */
export type Id = number | string

interface Details<Args extends unknown[]> extends Pick<RequestOptions, 'token' | 'isNoError' | 'showAllResponse'> {
  /** Sent with every call, whatever the caller's record holds. */
  fixed?: object
  /** Sent unless the caller's record says otherwise. */
  defaults?: object
  /** Where the record travels, when the method doesn't tell. */
  record?: 'query' | 'body'
  /** Headers of its own, read at each call. */
  headers?: () => RequestOptions['headers']
  /** For arguments that are neither ids nor records, or are sent under other names. */
  takes?: (...args: Args) => Partial<RequestOptions>
}

export interface Declaration extends Details<never> {
  method: Method
  base: BaseKey
  path: string
}

export interface Operation<Reply, Args extends unknown[]> {
  (...args: Args): Promise<ApiResponse<Reply> | undefined>
  declaration: Declaration
}

const declare =
  (method: Method) =>
  <Reply = unknown, Args extends unknown[] = [record?: object]>(
    base: BaseKey,
    path: string,
    details: Details<Args> = {},
  ): Operation<Reply, Args> => {
    const { headers, takes, token, isNoError, showAllResponse } = details
    const declaration: Declaration = { method, base, path, ...details }
    const send = (...args: Args) =>
      request<Reply>({
        method,
        base,
        path,
        token,
        isNoError,
        showAllResponse,
        headers: headers?.(),
        ...(takes ? takes(...args) : arranged(args, declaration)),
      })
    return Object.assign(send, { declaration })
  }

export const get = declare('GET')
export const post = declare('POST')
export const put = declare('PUT')
export const del = declare('DELETE')

/** Sends a form with a file, and tells how far it has got. */
export const upload = <Reply = string>(base: BaseKey, path: string, details: Details<UploadArgs> = {}) =>
  post<Reply, UploadArgs>(base, path, {
    ...details,
    takes: (form, onUploadProgress) => ({ body: form, onUploadProgress }),
  })
type UploadArgs = [form: FormData, onProgress?: (event: AxiosProgressEvent) => void]

function arranged(args: unknown[], { method, path, fixed, defaults, record: place }: Declaration) {
  const ids = args.filter((arg) => typeof arg === 'string' || typeof arg === 'number')
  const [given, second] = args.filter((arg) => typeof arg === 'object' && arg !== null)
  const names = [...path.matchAll(/{\+?(\w+)}/g)].map(([, name]) => name)
  const values = { ...given, ...Object.fromEntries(ids.map((id, index) => [names[index], id])) }
  const record = fixed || defaults ? { ...defaults, ...given, ...fixed } : given
  const asQuery = place ? place === 'query' : method === 'GET' || method === 'DELETE'
  return asQuery ? { values, query: record } : { values, body: record, query: second }
}
