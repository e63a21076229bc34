import type * as v from 'valibot'
import type { Account, User } from '../subjects/account/records'
import { Page, refuse } from './answers'
import type { TokenKind } from './tokens'

/** What an operation is asked, by whom. */
export class Call<Body = unknown> {
  constructor(
    readonly body: Body,
    readonly query: Record<string, string>,
    private readonly path: Record<string, string>,
    private readonly caller: { account?: Account; user?: User },
    /** Where the caller reaches these services. */
    readonly origin = '',
  ) {}

  /** The signed-in account, in whatever role. */
  get account() {
    return this.caller.account ?? refuse('登录已过期，请重新登录', 401)
  }

  /** Who the caller is under the role in use. */
  get me() {
    return this.caller.user ?? refuse('登录已过期，请重新登录', 401)
  }

  /** The caller, where an operation serves strangers too. */
  get reader() {
    return this.caller.user
  }

  /** A value that stands in the path. */
  text(name: string) {
    return this.path[name] ?? ''
  }

  /** An id that stands in the path or the query. */
  id(name = 'id') {
    const id = Number(this.path[name] ?? this.query[name])
    return Number.isSafeInteger(id) ? id : refuse('编号无效')
  }

  /** A list of the query, joined by commas or sent as repeated values. */
  list(name: string) {
    return (this.query[name] ?? this.query[`${name}[]`] ?? '').split(',').filter(Boolean)
  }

  /** The page that the caller asks for, by whichever names; only its rows are drawn up. */
  page<T>(rows: readonly T[], view: (row: T) => unknown = (row) => row) {
    const asked = { ...(this.body as object), ...this.query } as Record<string, unknown>
    const positive = (value: unknown, otherwise: number) => Math.max(1, Math.floor(Number(value)) || otherwise)
    const number = positive(asked.page ?? asked.pageNumber ?? asked.pageNum, 1)
    const size = positive(asked.limit ?? asked.pageSize, 20)
    return new Page(rows.slice((number - 1) * size, number * size).map(view), rows.length, size, number)
  }
}

export interface Route {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE'
  path: string
  /** What the body must look like. */
  body?: v.GenericSchema
  /** Where an operation knows its caller by another token than its service does. */
  token?: TokenKind
  answer: (call: Call) => unknown
}

type Answer<Body = unknown> = (call: Call<Body>) => unknown

export const get = (path: string, answer: Answer): Route => ({ method: 'GET', path, answer })

const withBody =
  (method: Route['method']) =>
  <S extends v.GenericSchema>(path: string, body: S, answer: Answer<v.InferOutput<S>>): Route => ({
    method,
    path,
    body,
    answer,
  })

export const post = withBody('POST')
export const put = withBody('PUT')
export const del = withBody('DELETE')

export const by = (token: TokenKind, ...routes: Route[]) => routes.map((route) => ({ ...route, token }))

/** Operations that answer without a sign-in. Whoever sends the messaging cookie is known all the same. */
export const open = (...routes: Route[]) => by('none', ...routes)
