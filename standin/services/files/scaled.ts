import { createRequire } from 'node:module'

/** As much of the package as is used here. */
interface Scaling {
  autoOrient: () => Scaling
  resize: (size: { width?: number; height?: number; fit: 'cover' | 'inside'; withoutEnlargement: true }) => Scaling
  toBuffer: (wish: { resolveWithObject: true }) => Promise<{ data: Buffer; info: { format: string } }>
}

/** It brings a program for each of the common systems. Where there is none, pictures travel whole. */
function scaler() {
  try {
    return createRequire(import.meta.url)('sharp') as (file: string, reading: { animated: true }) => Scaling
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

/** A picture in that size, or nothing for what is none. */
export async function scaled(file: string, process?: string) {
  const { width, height } = sizeOf(process)
  if (!width && !height) return undefined
  const fit = process?.includes('m_lfit') ? 'inside' : 'cover'
  const picture = scaler()?.(file, { animated: true })
    .autoOrient()
    .resize({ width, height, fit, withoutEnlargement: true })
  return picture?.toBuffer({ resolveWithObject: true }).catch(() => undefined)
}
