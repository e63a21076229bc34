/*
 * Turns the byte counts of a download into display texts and a percentage; the texts share one
 * rounding to tenths of a MiB.
 */
import type { DownloadTask } from '#contract/downloads'

const inMiB = (bytes: number) => (bytes / 1024 / 1024).toFixed(1)

type Size = Pick<DownloadTask, 'totalLoaded' | 'totalSize'>

export function progressText({ totalLoaded, totalSize }: Size) {
  const [loaded, all] = [inMiB(totalLoaded), inMiB(totalSize)]
  // The loaded part chooses the unit for both numbers: 0.5 of 30 MiB reads 512 KB/30720 KB.
  if (Number(loaded) > 1) return `${loaded} MB/${all} MB`
  const inKiB = (size: string) => Math.round(Number(size) * 1024)
  return `${inKiB(loaded)} KB/${inKiB(all)} KB`
}

/**
 * An unknown total of 0 gives 0 instead of NaN, and more bytes than announced still give 100.
 */
export const percentOf = ({ totalLoaded, totalSize }: Size) =>
  totalSize ? Math.min(Math.round((totalLoaded / totalSize) * 100), 100) : 0

export const speedText = ({ speed }: Pick<DownloadTask, 'speed'>) => `${inMiB(speed)} MB/s`

export const finishedText = ({ totalSize }: Size) => `${inMiB(totalSize)}MB · 完成`
