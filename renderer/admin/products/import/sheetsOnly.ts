/**
 * Photos fill most of a price list, and the reader would unpack them all. Gives it what holds the sheets of a workbook, and
 * the whole file where that can't be told.
 */
export function sheetsOnly(file: ArrayBuffer) {
  const view = new DataView(file)
  try {
    const kind = view.getUint32(0)
    if (kind === 0x50_4b_03_04) return smallArchive(file, view)
    if (kind === 0xd0_cf_11_e0) return streamOf(file, view) ?? file
  } catch {
    // Cut off, or of an unusual kind: the reader tells.
  }
  return file
}

/** An .xlsx is an archive: this one has the same entries, but for pictures and whatever else is no sheet. */
function smallArchive(file: ArrayBuffer, view: DataView) {
  const bytes = new Uint8Array(file)
  let end = file.byteLength - 22
  while (view.getUint32(end) !== 0x50_4b_05_06) end--
  const entries: Uint8Array[] = []
  const directory: Uint8Array[] = []
  let length = 0
  let from = view.getUint32(end + 16, true)
  for (let left = view.getUint16(end + 10, true); left > 0; left--) {
    const nameEnd = from + 46 + view.getUint16(from + 28, true)
    const next = nameEnd + view.getUint16(from + 30, true) + view.getUint16(from + 32, true)
    const name = new TextDecoder().decode(bytes.subarray(from + 46, nameEnd))
    if (/(?<!embeddings\/.*)\.(?:xml|rels|bin)$/i.test(name)) {
      const start = view.getUint32(from + 42, true)
      const content = start + 30 + view.getUint16(start + 26, true) + view.getUint16(start + 28, true)
      // Its length may be told once more behind it.
      const entry = bytes.subarray(start, content + view.getUint32(from + 20, true) + 24)
      const line = bytes.slice(from, next)
      new DataView(line.buffer).setUint32(42, length, true)
      entries.push(entry)
      directory.push(line)
      length += entry.length
    }
    from = next
  }
  const last = new DataView(file.slice(end, end + 22))
  for (const place of [8, 10]) last.setUint16(place, entries.length, true)
  last.setUint32(16, length, true)
  return joined([...entries, ...directory, new Uint8Array(last.buffer)])
}

function joined(parts: readonly Uint8Array[]) {
  const all = new Uint8Array(parts.reduce((length, part) => length + part.length, 0))
  let filled = 0
  for (const part of parts) {
    all.set(part, filled)
    filled += part.length
  }
  return all.buffer
}

/** An .xls holds streams in sectors, scattered over the file; one of them is the workbook. */
function streamOf(file: ArrayBuffer, view: DataView) {
  const size = 1 << view.getUint16(30, true)
  const startOf = (sector: number) => (sector + 1) * size
  const numbersAt = (from: number, count: number) =>
    Array.from({ length: count }, (_, place) => view.getUint32(from + 4 * place, true))
  const isSector = (number: number) => startOf(number + 1) <= file.byteLength

  // Which sector goes on from each is told by further ones, which the header lists, and others where it has no room.
  const tables = numbersAt(76, 109)
  for (let more = view.getUint32(68, true); isSector(more) && tables.length * size < file.byteLength;) {
    const listed = numbersAt(startOf(more), size / 4)
    more = listed.pop()!
    tables.push(...listed)
  }
  const following = tables.filter(isSector).flatMap((table) => numbersAt(startOf(table), size / 4))
  function* chain(first: number) {
    for (let sector = first, left = following.length; isSector(sector) && left > 0; sector = following[sector]!, left--)
      yield startOf(sector)
  }

  for (const sector of chain(view.getUint32(48, true))) {
    for (let entry = sector; entry < sector + size; entry += 128) {
      const name = new TextDecoder('utf-16le').decode(new Uint8Array(file, entry, 64)).split('\0')[0]!
      const length = view.getUint32(entry + 120, true)
      // Short ones lie elsewhere.
      if (!/^(?:Work)?book$/i.test(name) || length < 4096 || length > file.byteLength) continue
      const sectors = Array.from(chain(view.getUint32(entry + 116, true)), (from) => new Uint8Array(file, from, size))
      return withoutPhotos(new Uint8Array(joined(sectors), 0, length))
    }
  }
  return undefined
}

/** The stream is a row of records. The photos stand in one, with those that go on from it, before all sheets. */
function withoutPhotos(stream: Uint8Array) {
  const view = new DataView(stream.buffer)
  const sheets: number[] = []
  let photos = 0
  let isPhoto = false
  for (let from = 0; from + 4 <= stream.length;) {
    const kind = view.getUint16(from, true)
    const next = from + 4 + view.getUint16(from + 2, true)
    isPhoto = kind === 0xeb || (isPhoto && kind === 0x3c)
    if (kind === 0x85) sheets.push(from + 4 - photos)
    if (isPhoto) photos += next - from
    else stream.copyWithin(from - photos, from, next)
    from = next
  }
  // Each sheet is listed with the place where it begins.
  for (const place of sheets) view.setUint32(place, view.getUint32(place, true) - photos, true)
  return stream.buffer.slice(0, stream.length - photos)
}
