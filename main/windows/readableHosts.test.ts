import { expect, test, vi } from 'vitest'
import { headersFor, letPagesRead } from './readableHosts'

vi.mock('electron', () => ({}))

const received = {
  url: 'http://services.example/api/front/menu',
  method: 'GET',
  initiatorOrigin: 'app://workbench',
  responseHeaders: { 'Access-Control-Allow-Origin': ['https://office.example'], 'Content-Type': ['application/json'] },
}

test('application pages may read the answers of a host that was named', () => {
  letPagesRead('http://services.example')
  expect(headersFor(received)).toMatchObject({
    responseHeaders: { 'Content-Type': ['application/json'], 'access-control-allow-origin': ['app://workbench'] },
  })
  expect(headersFor(received).responseHeaders).not.toHaveProperty('Access-Control-Allow-Origin')
  expect(headersFor({ ...received, method: 'OPTIONS' }).statusLine).toContain('204')
})

test.each([
  ['another host', { url: 'http://services.example:81/' }],
  ['a site in a window of its own', { initiatorOrigin: 'https://office.example' }],
  ['a request of no page', { initiatorOrigin: undefined }],
])('nothing changes for %s', (_who, change) => {
  letPagesRead('http://services.example')
  expect(headersFor({ ...received, ...change })).toEqual({})
})
