/*
 * Wraps the bytes of a PNG and hands them out unchanged. Bytes with another beginning, or a path
 * that can't be read, give an empty image instead of an error.
 */
import { readFileSync } from 'node:fs'
import { guard } from '../missing'

const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47])

/** A picture as it lies in its file; nothing is drawn anew. */
function image(png: Buffer) {
  return guard('nativeImage', {
    isEmpty: () => !png.length,
    toPNG: () => png,
    toDataURL: () => `data:image/png;base64,${png.toString('base64')}`,
    // A PNG's header chunk comes first: 8 bytes of signature, 4 of length and 4 of type put the
    // width at 16.
    getSize: () =>
      png.length ? { width: png.readUInt32BE(16), height: png.readUInt32BE(20) } : { width: 0, height: 0 },
  })
}

const pngOf = (bytes: Buffer) => image(bytes.subarray(0, 4).equals(signature) ? bytes : Buffer.alloc(0))

export const nativeImage = guard('nativeImage', {
  createEmpty: () => image(Buffer.alloc(0)),
  createFromBuffer: pngOf,
  createFromDataURL: (url: string) => pngOf(Buffer.from(url.slice(url.indexOf(',') + 1), 'base64')),
  createFromPath(path: string) {
    try {
      return pngOf(readFileSync(path))
    } catch {
      return image(Buffer.alloc(0))
    }
  },
})
