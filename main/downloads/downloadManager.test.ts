/*
 * Runs a DownloadManager against a local server that can be told to misbehave, and looks at what
 * lands in a temporary folder. Before each test the folder, server and manager are made anew and
 * the mocked waiting times, free space and open files are reset. Messages from the manager gather
 * in told; the helpers read the latest list of statuses from it and poll until a download reaches
 * the expected one. Tests then steer by changing server.remote, patience, disk or open between
 * calls to the manager, so the order of those steps is part of what is tested.
 */
import { existsSync } from 'node:fs'
import { mkdir, mkdtemp, readdir, readFile, rm, stat, symlink, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import type { DownloadTask } from '#contract/downloads'
import { DownloadManager } from './downloadManager'
import { type Fault, patienceWith, serveOneFile } from './remoteServer.testing'

/**
 * Mock factories are lifted above the imports, so what they use must be lifted as well. Tests
 * change the fields of this object and do not replace it, because the mocked module is this same
 * object.
 */
const patience = vi.hoisted(() => ({ longestSilence: 60_000, longestHold: 60_000 }))
vi.mock('./patience', () => patience)
const open = vi.hoisted(() => new Set<string>())
const disk = vi.hoisted(() => ({ bavail: Infinity }))
vi.mock('node:fs/promises', async (actual) => ({
  ...(await import('./openFiles.testing')).refusingOpenFiles(await actual(), open),
  // With a block size of 1, bavail counts bytes. The spread happens at each call, so a test can
  // change disk.bavail between two downloads.
  statfs: async () => ({ blocks: 1, bsize: 1, ...disk }),
}))

/**
 * The pattern repeats every 251 bytes, which does not divide the chunk size of 1000: the second
 * chunk starts with 1000 % 251 = 247, not 0, so swapped chunks show up in a comparison. Another
 * seed gives other bytes in the same length.
 */
const bytes = (length: number, seed = 1) => Buffer.from(Array.from({ length }, (_, index) => (index * seed) % 251))
const content = bytes(10_000)

let folder: string
let server: Awaited<ReturnType<typeof serveOneFile>>
let told: [string, unknown][]
let manager: DownloadManager

/** Like a page, it hears of each state as it was told. */
const newManager = () => new DownloadManager((channel, payload) => told.push([channel, structuredClone(payload)]))
/**
 * Cuts the 10,000 bytes into ten ranges of 1000. The address and folder are read at the call, so
 * they belong to the current test; fields in more override the ones before them.
 */
const request = (fileName = 'a.zip', more = {}) => ({
  url: server.remote.address,
  fileName,
  targetPath: join(folder, 'Download'),
  chunkSize: 1000,
  id: 7,
  ...more,
})
const saved = (fileName = 'a.zip') => readFile(join(folder, 'Download', fileName))

/** The list as each message told it. */
const lists = () =>
  told
    .filter(([channel]) => channel === 'update-attachment')
    .map(([, tasks]) =>
      Object.fromEntries([...(tasks as Map<string, DownloadTask>)].map(([name, { status }]) => [name, status])),
    )
/**
 * Before the first list is told this is an empty object, so a missing name reads as undefined
 * instead of throwing.
 */
const list = () => lists().at(-1) ?? {}
const becomes = (name: string, status: string) =>
  vi.waitFor(() => {
    // The manager tells its list by itself only at certain moments, such as the end of a run.
    // Asking on each try makes states like a pause visible too, and leaves a list as the last
    // message in told.
    manager.updateDownload()
    expect(list()[name]).toBe(status)
  })

beforeEach(async () => {
  vi.spyOn(console, 'log').mockReturnValue()
  vi.spyOn(console, 'error').mockReturnValue()
  folder = await mkdtemp(join(tmpdir(), 'downloads-'))
  server = await serveOneFile(content)
  patience.longestSilence = patienceWith()
  disk.bavail = Infinity
  open.clear()
  // Managers push into whatever array the variable holds at that moment, so a test may put an
  // empty one here halfway and count only what comes after.
  told = []
  manager = newManager()
})
afterEach(async () => {
  server.close()
  await rm(folder, { recursive: true })
})

describe('one download', () => {
  it('puts the file together, cleans up and tells the page', async () => {
    expect(manager.addDownload(request('b%20c.zip'))).toEqual({ code: 200, message: '开始下载' })
    // The list is keyed by the name as it was asked for, while the file on disk and finalName
    // carry the decoded one, with a space for %20.
    await becomes('b%20c.zip', 'success')
    expect(await saved('b c.zip')).toEqual(content)
    expect(await readdir(join(folder, 'chunks'))).toEqual([])
    // Holds even for a run shorter than the 100 ms between progress messages, since the manager
    // tells progress once more when a file is saved.
    expect(told.map(([channel]) => channel)).toContain('download-progress')
    const success = told.find(([channel]) => channel === 'download-success')
    expect(success?.[1]).toMatchObject({ id: 7, finalName: 'b c.zip', totalSize: 10_000, totalLoaded: 10_000 })
  })

  it.each<Fault>([
    'ignores ranges',
    'sends too little',
    'cuts connections',
    'sends another range',
    'names no range',
    'sends another file',
    'replaces the file',
    'tells no length',
    'tells another length',
    'tells an absurd length',
    'refuses',
    'leads nowhere',
    'falls silent',
    'never answers',
  ])('fails when the server %s, and goes on when it has come to its senses', async (fault) => {
    server.remote.fault = fault
    // Set before the download is added, because the run starts within addDownload. The usual
    // patience returns together with the healthy server below.
    patience.longestSilence = patienceWith(fault)
    manager.addDownload(request())
    await becomes('a.zip', 'error')
    expect(existsSync(join(folder, 'Download', 'a.zip'))).toBe(false)
    server.remote.fault = undefined
    patience.longestSilence = patienceWith()
    manager.resumeDownload('a.zip')
    await becomes('a.zip', 'success')
    // Compared with what the server holds now and not with content, as the two need not be the
    // same after each of these faults.
    expect(await saved()).toEqual(server.remote.content)
  })

  it('goes on after a restart from the ranges it has', async () => {
    server.remote.fault = 'cuts connections'
    manager.addDownload(request())
    await becomes('a.zip', 'error')
    server.remote.fault = undefined
    // Emptied after the failed run, so that the last check sees only the ranges asked for after
    // the restart.
    server.remote.ranges = []
    manager = newManager()
    // A new manager knows nothing of the old one; only the record and the parts on disk carry
    // over. The record is taken up paused, so nothing is fetched until it is resumed.
    manager.addCache([request()])
    await becomes('a.zip', 'pause')
    manager.resumeDownload('a.zip')
    await becomes('a.zip', 'success')
    expect(await saved()).toEqual(content)
    // The first range had arrived before the connections were cut, so asking for it again would
    // mean that the parts on disk were ignored.
    expect(server.remote.ranges).not.toContain('bytes=0-999')
  })

  // In the first row the sizes disagree: 3.00 fits neither 10,000 bytes nor their 0.01 MiB, so the
  // size that the server told has to win. The second row has only the record's size, in bytes.
  it.each([
    ['the server', { totalSize: content.length, fileSize: '3.00' }],
    ['its record', { fileSize: content.length }],
  ])('is over after a restart when a file as large as %s said had arrived, and the page hears so', async (_, known) => {
    manager.addDownload(request())
    await becomes('a.zip', 'success')
    told = []
    server.remote.ranges = []
    manager = newManager()
    manager.addCache([request('a.zip', known)])
    await becomes('a.zip', 'success')
    // addCache itself tells this message, and just once, since no run takes place that could tell
    // it again.
    expect(told.filter(([channel]) => channel === 'download-success')).toHaveLength(1)
    expect(server.remote.ranges).toEqual([])
  })

  // The first row changes the etag under the same ranges. The second keeps the etag and changes
  // the ranges: 10,000 bytes in pieces of 900 make twelve, the last with 100 bytes, so old parts
  // of 1000 do not fit.
  it.each([
    ['has changed on the server', () => (server.remote.etag = '"2"'), {}],
    ['is cut in other ranges', () => undefined, { chunkSize: 900 }],
  ])('fetches everything anew when the file %s', async (_, change, more) => {
    server.remote.fault = 'cuts connections'
    manager.addDownload(request())
    await becomes('a.zip', 'error')
    // A failed download would be refused as already known if it were still held. Removing it
    // leaves its parts on disk, which is what the next attempt must not build on.
    manager.removeDownload('a.zip')
    server.remote.fault = undefined
    // The new bytes have the old length, so a leftover part would not show in the size but does in
    // the comparison.
    server.remote.content = bytes(10_000, 3)
    change()
    manager.addDownload(request('a.zip', more))
    await becomes('a.zip', 'success')
    expect(await saved()).toEqual(server.remote.content)
  })

  // Parts may only be joined across attempts if the server vouches that the bytes are the same. A
  // weak etag, marked W/, does not promise that, and neither does a time of change that lies an
  // hour ahead.
  it.each([
    ['names no version', { etag: undefined }],
    ['names one that other bytes may bear', { etag: 'W/"1"' }],
    ['has changed it in this very second', { modified: new Date(Date.now() + 3_600_000) }],
  ])('starts anew, in one piece, when the server %s', async (_, version) => {
    Object.assign(server.remote, version)
    server.remote.fault = 'cuts connections'
    manager.addDownload(request())
    await becomes('a.zip', 'error')
    server.remote.fault = undefined
    server.remote.content = bytes(10_000, 3)
    manager.resumeDownload('a.zip')
    await becomes('a.zip', 'success')
    // One request for the whole file per attempt: nothing of the first is continued, as the
    // content was replaced in between.
    expect(server.remote.ranges).toEqual(['all', 'all'])
    expect(await saved()).toEqual(server.remote.content)
  })

  it('takes a file in one piece only in the length that was told', async () => {
    // Without an etag the file comes in one piece, so this covers the length check outside the
    // path that works with ranges.
    server.remote.etag = undefined
    server.remote.fault = 'tells another length'
    manager.addDownload(request())
    await becomes('a.zip', 'error')
    expect(existsSync(join(folder, 'Download', 'a.zip'))).toBe(false)
  })

  // Two rows name gzip, once behind another word and in capitals, and two name no compression. The
  // saved file must hold the plain bytes in all four.
  it.each(['gzip', 'utf-8, X-GZIP', 'utf-8', 'UTF-8'])(
    'takes what the server sends, unasked, as %s',
    async (encoding) => {
      server.remote.encoding = encoding
      manager.addDownload(request())
      await becomes('a.zip', 'success')
      expect(await saved()).toEqual(content)
    },
  )

  // No call here waits for another, so the first runs end only after their entry has been removed.
  // The last request finds #running still set and is therefore left at start, until the end of an
  // earlier run starts it.
  it('survives being paused, continued, cancelled and asked for again in one breath', async () => {
    manager.addDownload(request())
    manager.pauseDownload('a.zip')
    manager.resumeDownload('a.zip')
    manager.removeDownload('a.zip')
    manager.addDownload(request())
    await becomes('a.zip', 'success')
    expect(await saved()).toEqual(content)
  })

  // Room is needed for the joined file and for the parts still to come: 10,000 + 10,000 = 20,000
  // at first, so 19,000 is too little. The cut attempt leaves at least one part of 1000, after
  // which 10,000 + 9,000 = 19,000 is enough.
  it('begins only with room for the whole beside the parts that are missing', async () => {
    const tell = async (bavail: number, status: string) => {
      disk.bavail = bavail
      manager.removeDownload('a.zip')
      manager.addDownload(request())
      await becomes('a.zip', status)
      return (told.at(-1)![1] as Map<string, DownloadTask>).get('a.zip')?.lacksRoom
    }
    expect(await tell(19_000, 'error')).toBe(true)
    // The lack of room is noticed before any content is asked for.
    expect(server.remote.ranges).toEqual([])
    server.remote.fault = 'cuts connections'
    expect(await tell(20_000, 'error')).toBe(false)
    server.remote.fault = undefined
    expect(await tell(19_000, 'success')).toBe(false)
  })

  it.runIf(existsSync('/dev/full'))('fails on a full disk and goes on when there is room', async () => {
    server.remote.fault = 'cuts connections'
    manager.addDownload(request())
    await becomes('a.zip', 'error')
    server.remote.fault = undefined
    // Writing to /dev/full fails as on a full disk, and the link leads one part there. The failed
    // run before was needed to create the folder of parts. Free space is still told as infinite,
    // so lacksRoom can only come from the failed write.
    await symlink('/dev/full', join(folder, 'chunks', '.a.zip_temp_chunks', 'chunk_5.lanxu-part'))
    manager.resumeDownload('a.zip')
    await becomes('a.zip', 'error')
    expect((told.at(-1)![1] as Map<string, DownloadTask>).get('a.zip')?.lacksRoom).toBe(true)
    // The test does not take the link away, so the second attempt has to get past it by itself.
    manager.resumeDownload('a.zip')
    await becomes('a.zip', 'success')
    expect(await saved()).toEqual(content)
  })

  it('gives up when the file cannot be put together', async () => {
    // A folder sits where the joined file is to be written. Having something inside, it also
    // withstands a plain removal.
    await mkdir(join(folder, 'Download', 'a.zip.lanxu-part', 'in the way'), { recursive: true })
    manager.addDownload(request())
    await becomes('a.zip', 'error')
    expect(console.error).toHaveBeenLastCalledWith(expect.stringContaining('文件合并失败'))
  })

  it('takes a file that is there for the one asked for, unless its record tells another size', async () => {
    await mkdir(join(folder, 'Download'))
    await writeFile(join(folder, 'Download', 'a.zip'), 'old')
    manager.addDownload(request())
    await becomes('a.zip', 'success')
    // A record without a size agrees with a file of any length, so the three old bytes count as
    // the download. As nothing was fetched, no download-success is told either.
    expect(server.remote.ranges).toEqual([])
    expect(told.map(([channel]) => channel)).not.toContain('download-success')

    manager.addDownload(request('a.zip', { fileSize: 10_000 }))
    await becomes('a.zip', 'success')
    expect(await saved()).toEqual(content)
    expect((await saved('a (1).zip')).toString()).toBe('old')

    server.remote.ranges = []
    // By now a.zip has 10,000 bytes, so the file that fits the record is the old one of 3 bytes,
    // found under its numbered name.
    manager.addDownload(request('a.zip', { fileSize: 3 }))
    await becomes('a.zip', 'success')
    expect(server.remote.ranges).toEqual([])
  })

  it('comes beside a file of its name that is open in another program, and tells so', async () => {
    const [old, beside] = ['a.zip', 'a (1).zip'].map((name) => join(folder, 'Download', name))
    await mkdir(join(folder, 'Download'))
    await writeFile(old!, 'old')
    // An open file cannot be moved aside as in the test above, so the new one takes the numbered
    // name. finalName stays as the page knows it, and finalPath tells where the file really is.
    open.add(old!)
    manager.addDownload(request('a.zip', { fileSize: 10_000 }))
    await becomes('a.zip', 'success')
    expect([(await saved()).toString(), await saved('a (1).zip')]).toEqual(['old', content])
    const tasks = told.at(-1)![1] as Map<string, DownloadTask>
    expect(tasks.get('a.zip')).toMatchObject({ finalName: 'a.zip', finalPath: beside })
  })

  it('waits until an antivirus program lets go of the file, unless it is paused meanwhile', async () => {
    const files = () => readdir(join(folder, 'Download'))
    const whole = join(folder, 'Download', 'a.zip.lanxu-part')
    open.add(whole)
    manager.addDownload(request())
    // Full size means that the parts are joined and only the renaming is held up, which is the
    // moment to pause.
    await vi.waitFor(async () => expect((await stat(whole)).size).toBe(content.length))
    manager.pauseDownload('a.zip')
    open.clear()
    // The pause gives up the joined file but not the parts: resuming below joins them again
    // without a single request.
    await vi.waitFor(async () => expect(await files()).toEqual([]))

    open.add(whole)
    server.remote.ranges = []
    manager.resumeDownload('a.zip')
    await vi.waitFor(async () => expect((await stat(whole)).size).toBe(content.length))
    open.clear()
    await becomes('a.zip', 'success')
    expect([await files(), server.remote.ranges]).toEqual([['a.zip'], []])
  })

  it('cuts a name that no disk takes, and knows the file again', async () => {
    // The sign takes three bytes in UTF-8, so the name has 304 where file systems commonly allow
    // 255. With 83 signs it has 249 + 4 = 253; one more would make 256.
    const name = `${'图'.repeat(100)}.zip`
    manager.addDownload(request(name))
    await becomes(name, 'success')
    expect(await saved(`${'图'.repeat(83)}.zip`)).toEqual(content)
    manager = newManager()
    manager.addCache([request(name, { fileSize: content.length })])
    await becomes(name, 'success')
  })

  // Names are checked before and after decoding, so ..%2Fa.zip is caught as ../a.zip. The lone
  // percent sign in the last one makes decodeURIComponent itself throw, hence the second message.
  it.each(['../a.zip', '..%2Fa.zip', '..', 'a\\b.zip', '100%.zip'])('refuses the name %s', (name) => {
    expect(() => manager.addDownload(request(name))).toThrow(/文件名无效|URI malformed/)
    manager.updateDownload()
    // The refusal comes before the download is entered, so no trace of it is left in the list.
    expect(list()).toEqual({})
  })
})

describe('several downloads', () => {
  it('runs them one after another and refuses a fourth', async () => {
    for (const name of ['a', 'b', 'c']) manager.addDownload(request(name))
    // A known name is looked up before the unfinished ones are counted, so this gets code 500
    // although three are under way.
    expect(manager.addDownload(request('b'))).toEqual({ code: 500, message: '文件已在下载中' })
    expect(manager.addDownload(request('d'))).toEqual({ code: 400, message: '下载数量超过3个' })
    manager.updateDownload()
    expect(list()).toEqual({ a: 'downloading', b: 'start', c: 'start' })
    await becomes('c', 'success')
    expect(manager.addDownload(request('a')).code).toBe(200)
    manager.updateDownload()
    // A finished download that is asked for again moves behind the others instead of keeping its
    // old place.
    expect(Object.keys(list())).toEqual(['b', 'c', 'a'])
  })

  it('tells which one runs now when another has ended', async () => {
    for (const name of ['a', 'b']) manager.addDownload(request(name))
    // Waits without becomes, which would ask for the list itself: what is checked here is that the
    // manager tells the change unasked.
    await vi.waitFor(() => expect(list()).toEqual({ a: 'success', b: 'success' }))
    expect(lists()).toContainEqual({ a: 'success', b: 'downloading' })
  })

  it('lets the running one make room for the one that is started by hand', async () => {
    for (const name of ['a', 'b']) manager.addDownload(request(name))
    manager.resumeDownload('b')
    manager.updateDownload()
    expect(list()).toEqual({ a: 'pause', b: 'downloading' })
    await becomes('b', 'success')
    // A paused download is not taken up when another ends, since only those at start are next in
    // line.
    expect(list()).toEqual({ a: 'pause', b: 'success' })
  })

  it('cancels one whose server has fallen silent at once, and goes on with the next', async () => {
    server.remote.fault = 'falls silent'
    for (const name of ['a', 'b']) manager.addDownload(request(name))
    // Waits until requests are hanging, so that the removal has something to break off. The next
    // download starts only when that run has ended.
    await vi.waitFor(() => expect(server.remote.ranges.length).toBeGreaterThan(1))
    server.remote.fault = undefined
    manager.removeDownload('a')
    await becomes('b', 'success')
  })

  it('leaves alone what it holds when a page hands back its saved list', async () => {
    manager.addDownload(request())
    manager.addCache([request()])
    manager.updateDownload()
    // Taking the record in would have replaced the running download by a paused one.
    expect(list()).toEqual({ 'a.zip': 'downloading' })
    await becomes('a.zip', 'success')
  })
})
