import { here } from '../../http/addresses'
import type { Papers } from './records'

/** Pages hand files in without their host, and get them back with it. */
export const whole = (papers?: Papers) =>
  papers?.urls
    .split(',')
    .map((url) => (URL.canParse(url) ? url : `${here}/${url}`))
    .join()
