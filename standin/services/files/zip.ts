import { crc32 } from 'node:zlib'

/** An archive of uncompressed files, each with its rights. Of names that come as bytes the encoding isn't told. */
export function zip(entries: { name: string | Buffer; bytes: Buffer; mode: number }[]) {
  const parts: Buffer[] = []
  const index: Buffer[] = []
  let offset = 0
  for (const { name, bytes, mode } of entries) {
    const title = typeof name === 'string' ? Buffer.from(name) : name
    const facts = Buffer.alloc(26)
    facts.writeUInt16LE(20, 0)
    facts.writeUInt16LE(title === name ? 0 : 0x0800, 2)
    facts.writeUInt16LE(0x21, 8)
    facts.writeUInt32LE(crc32(bytes), 10)
    facts.writeUInt32LE(bytes.length, 14)
    facts.writeUInt32LE(bytes.length, 18)
    facts.writeUInt16LE(title.length, 22)
    const place = Buffer.alloc(14)
    place.writeUInt32LE(((mode | 0o100000) << 16) >>> 0, 6)
    place.writeUInt32LE(offset, 10)
    const local = Buffer.concat([Buffer.from('PK\x03\x04'), facts, title, bytes])
    // Made on a system with Unix rights.
    index.push(Buffer.concat([Buffer.from('PK\x01\x02\x14\x03'), facts, place, title]))
    parts.push(local)
    offset += local.length
  }
  const directory = Buffer.concat(index)
  const end = Buffer.alloc(18)
  end.writeUInt16LE(entries.length, 4)
  end.writeUInt16LE(entries.length, 6)
  end.writeUInt32LE(directory.length, 8)
  end.writeUInt32LE(offset, 12)
  return Buffer.concat([...parts, directory, Buffer.from('PK\x05\x06'), end])
}
