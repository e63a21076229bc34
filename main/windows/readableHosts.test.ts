/*
 * Checks which requests have their headers rewritten, by calling the two header functions directly
 * with made-up request details. The hosts named live in a set of the module that is never emptied,
 * so they carry over from test to test. That is why the last test uses a host of its own.
 */
import { expect, test, vi } from 'vitest'
import { headersFrom, headersTo, letPagesRead, letPagesReadTasks } from './readableHosts'

/**
 * The body of every mocked answer; a test changes its message to name a task service.
 */
const named = vi.hoisted(() => ({ message: '' }))
vi.mock('electron', () => ({ net: { fetch: async () => Response.json(named) } }))

const received = {
  url: 'http://services.example/api/front/menu',
  method: 'GET',
  initiatorOrigin: 'app://workbench',
  responseHeaders: { 'Access-Control-Allow-Origin': ['https://office.example'], 'Content-Type': ['application/json'] },
}

test('application pages may read the answers of a host that was named', () => {
  letPagesRead('http://services.example')
  expect(headersFrom(received)).toMatchObject({
    responseHeaders: { 'Content-Type': ['application/json'], 'access-control-allow-origin': ['*'] },
  })
  // Object keys differ by case, so the service's own header has to be removed, or it would stand
  // beside the added one.
  expect(headersFrom(received).responseHeaders).not.toHaveProperty('Access-Control-Allow-Origin')
  expect(headersFrom({ ...received, method: 'OPTIONS' }).statusLine).toContain('204')
  // As old records name it.
  expect(headersFrom({ ...received, url: 'https://services.example/1.png' })).toHaveProperty('responseHeaders')
})

test('that host is not told where the pages come from, which it may refuse', () => {
  letPagesRead('http://services.example')
  const requestHeaders = { Origin: 'app://workbench', authCookie: 'im' }
  expect(headersTo({ ...received, requestHeaders })).toEqual({ requestHeaders: { authCookie: 'im' } })
})

// Each row breaks one condition. Port 81 makes another host, since a URL's host includes any port
// but the default; the other two change who asks.
test.each([
  ['another host', { url: 'http://services.example:81/' }],
  ['a site in a window of its own', { initiatorOrigin: 'https://office.example' }],
  ['a request of no page', { initiatorOrigin: undefined }],
])('nothing changes for %s', (_who, change) => {
  letPagesRead('http://services.example')
  expect(headersFrom({ ...received, ...change })).toEqual({})
  expect(headersTo({ ...received, ...change, requestHeaders: { Origin: 'https://office.example' } })).toEqual({})
})

test('the host of the tasks is the one that the project service names', async () => {
  const tasks = { ...received, url: 'http://tasks.example/7' }
  await expect(letPagesReadTasks('http://services.example', 'im')).rejects.toThrow('no task service')
  // The failed call must leave no host behind. The same request gets its headers only after the
  // service has named a valid address.
  expect(headersFrom(tasks)).toEqual({})
  named.message = 'http://tasks.example/'
  await letPagesReadTasks('http://services.example', 'im')
  expect(headersFrom(tasks)).toHaveProperty('responseHeaders')
})
