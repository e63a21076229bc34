import { appendFileSync, mkdirSync } from 'node:fs'

/** Where `npm run bench` collects what the files beside this one measure. */
const figuresFile = '.local/figures.jsonl'

interface Figure {
  what: string
  value: number
  unit: string
  /** The most that the figure may be. */
  limit: number
}

/** Reports one measured figure; `npm run bench` prints it and marks it when it is over its limit. */
export function figure(what: string, value: number, unit: string, limit: number) {
  mkdirSync('.local', { recursive: true })
  appendFileSync(figuresFile, `${JSON.stringify({ what, value, unit, limit } satisfies Figure)}\n`)
}

export const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? NaN
