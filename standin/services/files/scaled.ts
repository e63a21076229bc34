import { statSync } from 'node:fs'
import { createRequire } from 'node:module'

/** As much of the package as is used here. */
interface Scaling {
  metadata: () => Promise<{ format?: string }>
  autoOrient: () => Scaling
  resize: (size: { width?: number; height?: number; fit: 'cover' | 'inside'; withoutEnlargement: true }) => Scaling
  toFormat: (format: string, options: { quality: number }) => Scaling
  toBuffer: (wish: { resolveWithObject: true }) => Promise<{ data: Buffer; info: { format: string } }>
}

/** It brings a program for each of the common systems. Where there is none, pictures travel whole. */
function scaler() {
  try {
    return createRequire(import.meta.url)('sharp') as (file: string, reading: { animated: boolean }) => Scaling
  } catch {
    return undefined
  }
}
export const canScale = () => scaler() !== undefined

/** The size that an address asks for, in the words of the object storage: a style, or a side of a resize. */
export function sizeOf(process = '') {
  const [, styleWidth, styleHeight] = /style\/(\d+)X(\d+)/i.exec(process) ?? []
  const side = (name: string) => new RegExp(`[,/]${name}_(\\d+)`).exec(process)?.[1]
  return { width: Number(styleWidth ?? side('w')) || undefined, height: Number(styleHeight ?? side('h')) || undefined }
}

/** The object storage scales nothing larger, in bytes. */
const largest = 20 * 1024 * 1024

/**
 * A picture in that size and format, as the object storage makes them: the quality counts for JPEG and WebP alone, and of
 * what moves, a JPEG shows the beginning. Nothing for what is no picture; "refused" for what the storage refuses.
 */
export async function scaled(file: string, process = '') {
  const { width, height } = sizeOf(process)
  const [, wanted] = /format,(jpg|webp)/.exec(process) ?? []
  if (!width && !height && !wanted) return undefined
  if ((statSync(file, { throwIfNoEntry: false })?.size ?? 0) > largest) return 'refused'
  const fit = process.includes('m_lfit') ? 'inside' : 'cover'
  const picture = scaler()?.(file, { animated: !wanted })
  const format = wanted ?? (await picture?.metadata().catch(() => undefined))?.format ?? ''
  const quality = Number(/quality,q_(\d+)/.exec(process)?.[1] ?? 80)
  const smaller = picture?.autoOrient().resize({ width, height, fit, withoutEnlargement: true })
  const isLossy = ['jpg', 'jpeg', 'webp'].includes(format)
  const made = isLossy ? smaller?.toFormat(format, { quality }) : smaller
  const answer = await made?.toBuffer({ resolveWithObject: true }).catch(() => undefined)
  return answer ?? (wanted ? 'refused' : undefined)
}
