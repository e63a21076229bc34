/*
 * Times the local services themselves, without a browser: a first start in an empty folder, a
 * start after many projects were added, and calls for pages of projects and goods. The folder
 * carries the data from the first start to the second. Each call is paired with one to a bare
 * server that sends the same amount of text, which tells the work of the services from the cost of
 * the connection.
 */
import { appendFileSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { performance } from 'node:perf_hooks'
import { afterAll, expect, test } from 'vitest'
import { signedIn } from '../../standin/services/testClient'
import { startServices } from '../support/services'
import { figure, median } from './figures'

const folder = mkdtempSync(join(tmpdir(), 'services-'))
afterAll(() => rmSync(folder, { recursive: true }))

async function start() {
  const begun = performance.now()
  const services = await startServices(folder)
  return { ...services, time: performance.now() - begun }
}

/** Ten thousand projects of the first user, copied from one of theirs. */
function fill() {
  const kept = join(folder, 'world.jsonl')
  const entry = readFileSync(kept, 'utf8')
    .split('\n')
    .find(
      (line) =>
        line.startsWith('{"in":"projects","put"') && line.includes('"ownerId":4001') && line.includes('"status":1'),
    )
  const { put } = JSON.parse(entry ?? '')
  // Copies differ in their id alone, from 100,000 to 109,999.
  const copies = Array.from({ length: 10_000 }, (_, index) =>
    JSON.stringify({ in: 'projects', put: { ...put, id: 100_000 + index } }),
  )
  appendFileSync(kept, `${copies.join('\n')}\n`)
}

/** Answers every call with the same text at once: what is left is the way there and back, which differs by machine. */
async function answerBare(text: string) {
  const server = createServer((_, answer) => answer.end(text))
  // Port 0 lets the system choose a free one, which is read back from the server's address.
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done))
  return { at: `http://127.0.0.1:${(server.address() as AddressInfo).port}/`, close: () => server.close() }
}

test('local services', async () => {
  const first = await start()
  figure('local services, first start with all seeds', first.time, 'ms', 1500)
  // The services are stopped while their file grows, and the next start reads it.
  await first.stop()
  fill()

  const services = await start()
  figure('local services, start with 10,000 projects', services.time, 'ms', 1000)
  const { cookie } = await signedIn(services.origin, '13800000001')
  // The time includes reading and parsing the answer, for the services and the bare server alike.
  async function timed(address: string) {
    const begun = performance.now()
    const answer: unknown = await fetch(address, { headers: cookie }).then((reply) => reply.json())
    return { answer, time: performance.now() - begun }
  }
  async function pages(path: string, payload: object) {
    const times: number[] = []
    const beyond: number[] = []
    // The paths end in the page's parameter, so a number can be put right behind them. Page 1
    // gives the text for the bare server.
    const bare = await answerBare(JSON.stringify((await timed(`${services.origin}${path}1`)).answer))
    // 200 pages are 4,000 projects or 12,000 goods, less than there are, so each page must be
    // full.
    for (let page = 1; page <= 200; page++) {
      const { answer, time } = await timed(services.origin + path + page)
      expect(answer).toMatchObject({ code: 200, ...payload })
      times.push(time)
      // The bare call follows at once, so both meet the same load: 6 ms against 1.5 ms gives 4.5
      // ms.
      beyond.push(time - (await timed(bare.at)).time)
    }
    bare.close()
    return { time: median(times), beyond: median(beyond) }
  }
  const projects = await pages('/codesign/project/getOwnProjectsPage?status=1&limit=20&page=', {
    data: { list: { length: 20 } },
  })
  const goods = await pages('/buyer/goods/goods/es?publicLibrary=1&isPay=true&pageSize=60&pageNumber=', {
    result: { records: { length: 60 } },
  })
  await services.stop()
  figure('page of 20 from 10,000 projects, median', projects.time, 'ms', 5)
  figure('the same beyond a bare answer of that size', projects.beyond, 'ms', 2)
  figure('page of 60 from 20,000 goods, median', goods.time, 'ms', 10)
})
