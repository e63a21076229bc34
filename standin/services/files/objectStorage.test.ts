/*
 * Checks the object storage with the provider's own client, so that signatures, addresses and
 * answers must be what that client expects. One test follows an upload in parts until it is read
 * back, the other goes through the refusals by their codes.
 */
import OSS from 'ali-oss'
import { expect, test } from 'vitest'
import { servicesForTests } from '../servicesForTests'
import { issueKeys } from './storageKeys'

const services = servicesForTests()
/**
 * More than the 100 KB below which the client's multipartUpload would make a plain upload instead.
 */
const film = Buffer.alloc(200_000, 'film')
const once = { headers: { 'x-oss-forbid-overwrite': 'true' } }

/** The storage's own client, with keys to the folder "u1". */
async function open(seconds?: number, more = {}) {
  // A negative number of seconds gives keys that have already expired.
  const keys = await issueKeys(services.world.tokens, 1, seconds)
  const options = {
    ...keys,
    bucket: 'files',
    region: 'oss-local',
    authorizationV4: true,
    endpoint: services.url,
    sldEnable: true,
    refreshSTSTokenInterval: Infinity,
  }
  // The caller's options come last and win, which is how the refusals get a wrong secret, region
  // or kind of signature.
  return new OSS({ ...options, ...more })
}

test('what arrives in parts is there for everybody, also under a long name with marks of its own', async () => {
  const client = await open()
  // Eighty characters of three bytes and eight more make 248 bytes, within the 255 that common
  // file systems allow for a name. The marks need escaping in XML and in addresses.
  const name = `u1/${'客'.repeat(80)}<1>&.mp4`
  expect(await client.multipartUpload(name, film, { meta: { mark: 'mine' } as never })).toMatchObject({ name })
  const [folder = '', file = ''] = name.split('/')
  const read = await fetch(`${services.url}/files/${folder}/${encodeURIComponent(file)}`)
  expect(read.headers.get('x-oss-meta-mark')).toBe('mine')
  expect(film.equals(Buffer.from(await read.arrayBuffer()))).toBe(true)
})

test.each<[code: string, call: () => Promise<unknown>]>([
  ['SecurityTokenExpired', async () => (await open(-1)).put('u1/a', film)],
  ['SignatureDoesNotMatch', async () => (await open(60, { accessKeySecret: 'another' })).put('u1/a', film)],
  ['SignatureDoesNotMatch', async () => (await open(60, { authorizationV4: false })).put('u1/a', film)],
  ['SignatureDoesNotMatch', async () => (await open(60, { region: 'oss-elsewhere' })).put('u1/a', film)],
  ['AccessDenied', async () => (await open()).put('u2/a', film)],
  ['AccessDenied', async () => (await open()).get('u1/there')],
  ['AccessDenied', async () => (await open(60, { stsToken: undefined })).put('u1/a', film)],
  ['NoSuchUpload', async () => (await open()).completeMultipartUpload('u1/a', 'unknown', [])],
  // Nothing can be put below a file.
  ['InternalError', async () => (await open()).put('u1/there/b', film)],
  ['FileAlreadyExists', async () => (await open()).put('u1/there', film, once)],
  ['FileAlreadyExists', async () => (await open()).initMultipartUpload('u1/there', once)],
])('refuses with %s', async (code, call) => {
  // Stored anew for each case, as several need a file that is already there.
  await (await open()).put('u1/there', film)
  await expect(call()).rejects.toMatchObject({ code })
})
