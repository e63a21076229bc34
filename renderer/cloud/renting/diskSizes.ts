import type { CloudDisk } from '#contract/records/cloud'
import { momentOf, timeAtServices } from '@/core/timing/clocks'

/** Which of the sizes a disk may get, in gigabytes: none gets smaller. The first proposal is more room, unless it has expired. */
export function sizesFor({ diskSize = '', diskValidityPeriod: until }: CloudDisk, sizes: number[]) {
  const own = Number.parseFloat(diskSize)
  const offered = sizes.filter((size) => !(size < own)).toSorted((a, b) => a - b)
  const hasExpired = until && momentOf(until) <= timeAtServices()
  const larger = hasExpired ? undefined : offered.find((size) => size > own)
  return { offered, proposed: larger ?? offered[0] ?? ('' as const) }
}
