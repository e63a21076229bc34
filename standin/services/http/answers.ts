import type { Service } from './platform'

/** Ends an operation without effect: the caller reads the code and the message. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code = 500,
  ) {
    super(message)
  }
}

export const refuse = (message: string, code?: number): never => {
  throw new Refusal(message, code)
}

/** Gives what was looked for, or refuses. */
export const found = <T>(record: T | undefined, what = '数据'): T => record ?? refuse(`${what}不存在`)

/** An answer whose message text, and maybe its code, tell the caller something. */
export class Said {
  constructor(
    readonly text: string,
    readonly value?: unknown,
    readonly code?: number,
  ) {}
}

/** Rows of one page with the number of all. */
export class Page {
  constructor(
    readonly rows: unknown[],
    readonly total: number,
    readonly size: number,
    readonly current: number,
  ) {}
}

const pageOf = ({ rows, ...place }: Page, payload: Service['payload']) => ({
  [payload === 'data' ? 'list' : 'records']: rows,
  ...place,
})

/** Every service words its answers alike, but for the place of the payload and the names within a page. */
export function envelope(
  { payload }: Pick<Service, 'payload'>,
  value: unknown,
  code = 200,
  message = '操作成功',
): object {
  if (value instanceof Said) return envelope({ payload }, value.value, value.code ?? code, value.text)
  const content = value instanceof Page ? pageOf(value, payload) : value
  return { code, message, msg: message, success: code === 200, [payload]: content }
}
