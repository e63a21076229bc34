import type { Method } from 'axios'
import type { BaseKey } from '#contract/endpoints'
import { countAsChanging } from './runningChanges'
import { attribute, currentInquiry } from './inquiry'
import { request, type ApiResponse, type RequestOptions } from './request'
import { uploadQueue } from './uploadQueue'

/**
 * A service operation is a line of data, declared on the service that answers it:
 *
 *     const front = service('homeUrl', 'login')
 *     export const nodeUser = front.get<NoteAuthor>('/api/front/node/user')
 *     export const productDetail = front.get<Product, [id: Id]>('/api/front/product/detail/{id}')
 *
 * The types name what it answers with and what it takes: without the second, one record. Ids fill the path from left to
 * right. A record fills by name what is left of the path, and travels as query of a GET or DELETE, as body of a POST or
 * PUT; a second record is the query beside a body.
 */
export type Id = number | string

interface Details<Args extends unknown[]> extends Pick<
  RequestOptions,
  'changes' | 'isNoError' | 'showAllResponse' | 'success' | 'strict' | 'nulls'
> {
  /** Sent with every call, whatever the caller's record holds. */
  fixed?: object
  /** Sent unless the caller's record says otherwise. */
  defaults?: object
  /** Where the record travels, when the method doesn't tell. */
  record?: 'query' | 'body'
  /** A list in the query is one text, its elements joined by commas. */
  joinLists?: boolean
  /** Headers of its own, read at each call. */
  headers?: () => RequestOptions['headers']
  /** For arguments that are neither ids nor records, or are sent under other names. */
  takes?: (...args: Args) => Partial<RequestOptions>
}

export interface Declaration extends Details<never> {
  method: Method
  base: BaseKey
  token?: RequestOptions['token']
  path: string
}

export interface Operation<Reply, Args extends unknown[]> {
  (...args: Args): Promise<ApiResponse<Reply> | undefined>
  declaration: Declaration
}

/** A service of the endpoint record, with the token that its calls carry. */
export function service(base: BaseKey, token?: RequestOptions['token']) {
  const declare =
    (method: Method, changes = method !== 'GET') =>
    <Reply = unknown, Args extends unknown[] = [record?: object]>(
      path: string,
      details: Details<Args> = {},
    ): Operation<Reply, Args> => {
      const declaration: Declaration = { method, base, token, path, changes, ...details }
      const { headers, takes, isNoError, showAllResponse, success, strict, nulls } = details
      const send = async (...args: Args) => {
        currentInquiry()?.operations.add(operation)
        const call = request<Reply>({
          method,
          base,
          path,
          token,
          changes: declaration.changes,
          isNoError,
          showAllResponse,
          success,
          strict,
          nulls,
          headers: headers?.(),
          ...(takes ? takes(...args) : arranged(args, declaration)),
        })
        const answer = await (declaration.changes ? countAsChanging(call) : call)
        attribute(answer, operation)
        return answer
      }
      const operation = Object.assign(send, { declaration })
      return operation
    }

  const send = declare('POST', false)
  const sendInTurn = uploadQueue()
  return {
    get: declare('GET'),
    /** Only asks for something, by a POST. */
    find: send,
    post: declare('POST'),
    put: declare('PUT'),
    delete: declare('DELETE'),
    /** Sends a form that holds a file when it is its turn, and tells how far it has got. */
    upload<Reply = string>(path: string, details: Details<UploadArgs> = {}): Operation<Reply, UploadArgs> {
      const takes = (body: FormData, options?: UploadOptions) => ({ ...options, body })
      const sendForm = send<Reply, UploadArgs>(path, { ...details, takes })
      const inTurn = (form: FormData, options?: UploadOptions) =>
        sendInTurn((signal) => sendForm(form, { ...options, signal }), options?.signal)
      return Object.assign(inTurn, { declaration: sendForm.declaration })
    },
  }
}

export type UploadOptions = Pick<RequestOptions, 'onUploadProgress' | 'signal'>
type UploadArgs = [form: FormData, options?: UploadOptions]

function arranged(args: unknown[], declaration: Declaration): Partial<RequestOptions> {
  const { method, path, fixed, defaults, joinLists } = declaration
  const ids = args.filter((arg) => typeof arg === 'string' || typeof arg === 'number')
  const objects = args.filter((arg) => typeof arg === 'object' && arg !== null)
  // Lists hand on a signal, which ends a call that nobody waits for any more.
  const signal = objects.find((object) => object instanceof AbortSignal)
  const [given, second] = objects.filter((object) => object !== signal)
  const names = [...path.matchAll(/{\+?(\w+)}/g)].map(([, name]) => name)
  const values = { ...given, ...Object.fromEntries(ids.map((id, index) => [names[index], id])) }
  const record = fixed || defaults ? { ...defaults, ...given, ...fixed } : given
  const place = declaration.record ?? (method === 'GET' || method === 'DELETE' ? 'query' : 'body')
  if (place === 'body') return { values, signal, body: record, query: second }
  return { values, signal, query: joinLists && record ? joined(record) : record }
}

const joined = (query: object) =>
  Object.fromEntries(Object.entries(query).map(([name, value]) => [name, Array.isArray(value) ? value.join() : value]))
