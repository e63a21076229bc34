import JSZip from 'jszip'

/**
 * Photos fill most of a price list, and the reader would unpack them all. Gives it what holds the sheets of a workbook, and
 * the whole file where that can't be told.
 */
export async function sheetsOnly(file: ArrayBuffer) {
  const view = new DataView(file)
  try {
    const kind = view.getUint32(0)
    if (kind === 0x50_4b_03_04) return await smallArchive(file)
    if (kind === 0xd0_cf_11_e0) return streamOf(file, view) ?? file
  } catch {
    // Cut off, or of an unusual kind: the reader tells.
  }
  return file
}

/** An .xlsx is an archive. */
async function smallArchive(file: ArrayBuffer) {
  const archive = await JSZip.loadAsync(file)
  const others = archive.filter((path, { dir }) => !dir && !/(?<!embeddings\/.*)\.(?:xml|rels|bin)$/i.test(path))
  for (const { name } of others) archive.remove(name)
  return archive.generateAsync({ type: 'arraybuffer' })
}

/**
 * An .xls holds streams in sectors, scattered over the file; one of them is the workbook, with the photos. The reader would
 * take ten seconds to put 60 MB of it together.
 */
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
      const sectors = [...chain(view.getUint32(entry + 116, true))]
      const stream = new Uint8Array(sectors.length * size)
      for (const [place, from] of sectors.entries()) stream.set(new Uint8Array(file, from, size), place * size)
      return withoutPhotos(stream.subarray(0, length))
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
