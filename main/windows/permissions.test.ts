/*
 * Asks mayUse about each permission for three kinds of page and compares the names of those
 * allowed.
 */
import { expect, test } from 'vitest'
import { screenPage, streamingPage } from './pages'
import { mayUse } from './permissions'

const pages = { screen: screenPage('/chat/home'), stream: streamingPage('/HMYGame'), site: 'https://office.example/' }

// A streaming address is an application page too, so "stream" appears wherever "screen" does.
test.each([
  ['media', []],
  ['geolocation', []],
  ['notifications', []],
  ['openExternal', []],
  ['pointerLock', ['stream']],
  ['clipboard-read', ['screen', 'stream']],
  ['loopback-network', ['screen', 'stream']],
  ['fullscreen', ['screen', 'stream', 'site']],
] as const)('%s is for %j', (permission, users) => {
  const allowed = Object.entries(pages).filter(([, url]) => mayUse(permission, url))
  expect(allowed.map(([name]) => name)).toEqual(users)
})
