/*
 * Asks a local server for its file's size, once for each manner of answering, and expects a number
 * only where the answer is plain, versioned and has a length.
 */
import { expect, it, vi } from 'vitest'
import { findExactSize } from './ranges'
import { patienceWith, serveOneFile } from './remoteServer.testing'

/**
 * Hoisted because vi.mock runs before the imports. Being one shared object, it can be changed for
 * each case.
 */
const patience = vi.hoisted(() => ({ longestSilence: 60_000, shortWait: 60_000 }))
vi.mock('./patience', () => patience)

it.each([
  ['tells it', {}, 1000],
  ['names no version', { etag: undefined }, undefined],
  ['sends it compressed', { encoding: 'gzip' }, undefined],
  ['tells no length', { fault: 'tells no length' }, undefined],
  ['leads nowhere', { fault: 'leads nowhere' }, undefined],
  ['never answers', { fault: 'never answers' }, undefined],
] as const)('the size of a file is known only for certain: its server %s', async (_, manner, size) => {
  const server = await serveOneFile(Buffer.alloc(1000))
  const { remote } = server
  Object.assign(remote, manner)
  patience.shortWait = patienceWith(remote.fault)
  expect(await findExactSize(remote.address)).toBe(size)
  server.close()
})
