/*
 * Runs copies of the application's messaging module against a locally started instance of the
 * services and checks what each user hears, can read back and is refused. The socket class below
 * takes the place of the global WebSocket, so that a test can pick a line from one shared list and
 * stall it, cut it or end it. Each copy is imported afresh and keeps its own connection state,
 * while the services and their world are shared by all the tests. A copy listens as soon as it is
 * made, but is connected only when the test says so.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import type { ChatMessage, ConversationId, ImGroup } from '#contract/records/chat'
import { startServices } from '../services/server'
import { ask, signedIn } from '../services/testClient'
import type { Told } from './protocol'

const folder = mkdtempSync(join(tmpdir(), 'messaging-'))
/** The lines that were opened, so that one can stall, break or end. */
const lines: Line[] = []
class Line extends WebSocket {
  /** What a stalled line hands over later, all at once. */
  held?: string[]
  /**
   * Lines are listed in the order in which they are opened, so the tests find the newest with
   * at(-1). Which copy connects last therefore matters to them.
   */
  constructor(address: string) {
    super(address)
    lines.push(this)
  }
  override send(text: string) {
    // An empty list is truthy as well, so setting held to [] is enough to start a stall.
    if (this.held) this.held.push(text)
    else super.send(text)
  }
  goOn() {
    const texts = this.held ?? []
    // Cleared before the texts go out: otherwise send would put them on hold again and none would
    // leave.
    this.held = undefined
    texts.forEach((text) => this.send(text))
  }
  /** The provider ends it, and says why. */
  end(code: number) {
    // The listeners are called as though the text had come over the socket, and have run by the
    // time this returns. The socket itself stays open; false marks the data as text, not binary.
    this.emit('message', JSON.stringify({ ended: code } satisfies Told), false)
  }
}
let services: Awaited<ReturnType<typeof startServices>>

beforeAll(async () => {
  // Port 0 lets the system choose a free port, which is why addresses are taken from services.url.
  services = await startServices({ port: 0, folder })
  // The globals are replaced before the first copy is imported, so they are there whether the
  // module reads them on loading or on connecting.
  vi.stubGlobal('WebSocket', Line)
  vi.stubGlobal('window', { desktop: { endpoints: { production: { IM: services.url } } } })
})
/** What ends the lines: with nobody at the other end they would go on calling. */
const ends: (() => Promise<unknown>)[] = []
afterAll(async () => {
  // The order counts: the copies hang up first, then the services close, and only then does the
  // folder that they were given disappear.
  await Promise.all(ends.map((end) => end()))
  await services.close()
  rmSync(folder, { recursive: true })
})

/** A copy of the application, with a user signed in to it. */
async function copyFor(phone: string) {
  // Without an empty module cache the import would give the same messaging object again, and two
  // users would share one connection.
  vi.resetModules()
  const { messaging } = await import('@/core/messaging')
  ends.push(() => messaging.disconnect())
  const user = await signedIn(services.url, phone)
  const heard: ChatMessage[] = []
  // Listening begins before there is a connection, so nothing that arrives with it is missed.
  // Messages come in batches and are kept as one flat list.
  await messaging.listen((messages) => heard.push(...messages))
  return { ...user, messaging, heard, token: await services.world.tokens.issue('messaging', user.id) }
}

test('two copies of the application write to each other, and groups tell their members what happens', async () => {
  const [designer, client] = [await copyFor('13800000001'), await copyFor('13800000006')]
  // A validity of -1 gives a token that has already run out. It is refused with another code than
  // a forged one, and that code stays readable in ended.
  const expired = await services.world.tokens.issue('messaging', client.id, -1)
  await expect(client.messaging.connect('forged')).rejects.toMatchObject({ code: 31004 })
  await expect(client.messaging.connect(expired)).rejects.toMatchObject({ code: 31020 })
  expect([client.messaging.isConnect.value, client.messaging.ended.value]).toEqual([0, 31020])
  await Promise.all([designer, client].map(({ messaging, token }) => messaging.connect(token)))
  expect(client.messaging.isConnect.value).toBe(1)

  // A conversation between two is named after the other side: what the designer sends to toClient
  // turns up with the client under toDesigner.
  const toClient: ConversationId = { conversationType: 1, targetId: `lxu${client.id}` }
  const toDesigner: ConversationId = { conversationType: 1, targetId: `lxu${designer.id}` }
  await designer.messaging.sendText(toClient, '您好')
  await designer.messaging.sendText(toClient, '方案好了')
  await vi.waitFor(() => expect(client.heard).toHaveLength(2))
  expect(client.heard[0]).toMatchObject({ ...toDesigner, messageDirection: 2, content: { content: '您好' } })
  expect(designer.heard).toEqual([])

  const [unread] = await client.messaging.conversations()
  expect(unread).toMatchObject({
    ...toDesigner,
    unreadMessageCount: 2,
    latestMessage: { content: { content: '方案好了' } },
  })
  await client.messaging.markRead(toDesigner)
  expect((await client.messaging.conversations())[0]?.unreadMessageCount).toBe(0)
  // History is paged backwards. Time 0 starts at the newest message, and the time of the oldest
  // one received asks for what lies before it: of two messages, the first page holds the second
  // with more to come, the next page holds the first and is the last.
  const newest = await client.messaging.history(toDesigner, 0, 1)
  expect(newest).toMatchObject({ hasMore: true, list: [{ content: { content: '方案好了' } }] })
  const before = await client.messaging.history(toDesigner, newest.list[0]?.sentTime, 1)
  expect(before).toMatchObject({ hasMore: false, list: [{ content: { content: '您好' } }] })

  const group = { name: '新家', memberLxuUids: [client.id] }
  const { result } = await ask<ImGroup>(`${services.url}/group/create`, 'POST', designer.cookie, group)
  const inGroup: ConversationId = { conversationType: 3, targetId: result?.id ?? '' }
  await vi.waitFor(() => expect(client.heard.at(-1)).toMatchObject({ ...inGroup, content: { operation: 'Create' } }))
  const kick = { groupId: result?.id, memberLxuUids: [client.id] }
  expect((await ask(`${services.url}/group/kick`, 'POST', client.cookie, kick)).code).toBe(403)
  await ask(`${services.url}/group/kick`, 'POST', designer.cookie, kick)
  await vi.waitFor(() => expect(client.heard.at(-1)?.content).toMatchObject({ operation: 'Kicked' }))
  // Whoever was kicked can't write to the group but can still read it up to the kick, so the
  // message that the designer sends afterwards must not show up.
  await expect(client.messaging.sendText(inGroup, '?')).rejects.toThrow('22406')
  await designer.messaging.sendText(inGroup, '只剩下我们了')
  const { list } = await client.messaging.history(inGroup)
  expect(list.at(-1)?.content).toMatchObject({ operation: 'Kicked' })

  await client.messaging.disconnect()
  await expect(client.messaging.conversations()).rejects.toMatchObject({ code: 30002 })
})

test('a line that broke comes back by itself, with what was missed, in order and once', async () => {
  const [designer, client] = [await copyFor('13800000001'), await copyFor('13800000006')]
  await Promise.all([designer, client].map(({ messaging, token }) => messaging.connect(token)))
  const toClient: ConversationId = { conversationType: 1, targetId: `lxu${client.id}` }
  await designer.messaging.sendText(toClient, '一')
  await vi.waitFor(() => expect(client.heard).toHaveLength(1))

  // This cuts the socket without a closing handshake. The line is taken to be the client's, whose
  // connect was started last.
  lines.at(-1)!.terminate()
  await designer.messaging.sendText(toClient, '二')
  await designer.messaging.sendText(toClient, '三')
  await vi.waitFor(() => expect(client.heard).toHaveLength(3))
  await designer.messaging.sendText(toClient, '四')
  // The fourth message shows that live delivery goes on after the catching up, and comparing the
  // whole list rules out doubles and a changed order.
  await vi.waitFor(() => expect(client.heard.map(({ content }) => content.content)).toEqual(['一', '二', '三', '四']))
})

test('what is read on one device counts as read on the others, which hear no message of it', async () => {
  const [designer, computer, phone] = [
    await copyFor('13800000002'),
    await copyFor('13800000006'),
    await copyFor('13800000006'),
  ]
  const devices = [computer, phone]
  await Promise.all([designer, ...devices].map(({ messaging, token }) => messaging.connect(token)))
  await designer.messaging.sendText({ conversationType: 1, targetId: `lxu${computer.id}` }, '在吗')
  await vi.waitFor(() => expect(devices.map(({ heard }) => heard.length)).toEqual([1, 1]))
  const hearState = vi.fn()
  // Registered only after both devices have heard the message, so that the reading is what should
  // call it.
  await computer.messaging.listenToState(hearState)
  const unread = async () => (await computer.messaging.conversations())[0]?.unreadMessageCount
  expect(await unread()).toBe(1)
  await phone.messaging.markRead({ conversationType: 1, targetId: `lxu${designer.id}` })
  await vi.waitFor(() => expect(hearState).toHaveBeenCalled())
  expect(await unread()).toBe(0)
  expect(devices.map(({ heard }) => heard.length)).toEqual([1, 1])
})

test('a line that the provider has ended is put up again when somebody asks for it', async () => {
  const { messaging, token } = await copyFor('13800000006')
  await messaging.connect(token)
  lines.at(-1)!.end(31010)
  expect([messaging.isConnect.value, messaging.ended.value]).toEqual([0, 31010])
  await expect(messaging.conversations()).rejects.toMatchObject({ code: 30002 })
  // The same token serves again, and a successful connect clears the reason for which the line had
  // ended.
  await messaging.connect(token)
  expect([messaging.isConnect.value, messaging.ended.value]).toEqual([1, undefined])
})

test('a line ends with its token', async () => {
  const { id, messaging } = await copyFor('13800000006')
  await messaging.connect(await services.world.tokens.issue('messaging', id, 1))
  // A call that still succeeds counts as a failed try, so waitFor asks again until the token has
  // run out. Both handlers go to one then, so that the failure thrown by the first isn't taken for
  // the refusal that the second expects.
  await vi.waitFor(
    () =>
      messaging.conversations().then(
        () => expect.fail(),
        () => expect(messaging.ended.value).toBe(31020),
      ),
    3000,
  )
})

test('whatever is sent at once arrives in order, but not what is too large', async () => {
  const [designer, client] = [await copyFor('13800000001'), await copyFor('13800000006')]
  await Promise.all([designer, client].map(({ messaging, token }) => messaging.connect(token)))
  const toClient: ConversationId = { conversationType: 1, targetId: `lxu${client.id}` }
  const texts = Array.from({ length: 7 }, (_, index) => `第${index}条`)
  // Reading is told to other devices, which counts as sending.
  const all = texts.map(
    (text) => (void designer.messaging.markRead(toClient), designer.messaging.sendText(toClient, text)),
  )
  // None of these fourteen calls waits for the one before, so the order must be kept by what lies
  // between the two users.
  await Promise.all(all)
  await vi.waitFor(() => expect(client.heard.map(({ content }) => content.content)).toEqual(texts))
  // The fraction is dropped by repeat: 43,690 characters of three bytes each in UTF-8 make 131,070
  // bytes, just below 131,072 before anything around the text is counted.
  const tooLarge = designer.messaging.sendText(toClient, '图'.repeat(131_072 / 3))
  await expect(tooLarge).rejects.toMatchObject({ code: 30016 })
})

test('none is refused for being one too many, after the line has stalled and beside what a second computer sends', async () => {
  const [first, second, client] = [
    await copyFor('13800000001'),
    await copyFor('13800000001'),
    await copyFor('13800000006'),
  ]
  const toClient: ConversationId = { conversationType: 1, targetId: `lxu${client.id}` }
  // One after the other, with the first computer last, so that the newest line is surely the one
  // to stall.
  for (const { messaging, token } of [client, second, first]) await messaging.connect(token)
  const texts = (who: string) => Array.from({ length: 6 }, (_, index) => `${who}${index}`)
  const sayAll = ({ messaging }: typeof first, who: string) =>
    Promise.all(texts(who).map((text) => messaging.sendText(toClient, text)))

  const line = lines.at(-1)!
  line.held = []
  const stalled = sayAll(first, '甲')
  await new Promise((over) => setTimeout(over, 1500))
  line.goOn()
  await Promise.all([stalled, sayAll(second, '乙')])
  await vi.waitFor(() => expect(client.heard).toHaveLength(12))
  const said = client.heard.map(({ content }) => String(content.content))
  // The two computers' messages may mix in any way; only the order within each one's six is fixed.
  for (const who of '甲乙') expect(said.filter((text) => text.startsWith(who))).toEqual(texts(who))
})

test('who signs in while the former user is still being connected has a line of their own, and sends nothing of theirs', async () => {
  const [former, next] = [await copyFor('13800000001'), await copyFor('13800000006')]
  const { messaging } = next
  const before = lines.length
  const connecting = messaging.connect(former.token)
  // Looked at every millisecond, to catch the moment when the line has been opened but the former
  // user's connect is not yet done.
  await vi.waitFor(() => expect(lines.length).toBeGreaterThan(before), { interval: 1 })
  // The catch is attached at once, so that the refusal becomes a text to check later and not an
  // unhandled rejection.
  const sending = messaging.sendText({ conversationType: 1, targetId: `lxu${next.id}` }, '给自己').catch(String)
  void messaging.disconnect()
  await messaging.connect(next.token)
  await connecting
  expect(await sending).toContain('The line that this was meant for is gone.')
  expect(messaging.isConnect.value).toBe(1)
  const message = await messaging.sendText({ conversationType: 1, targetId: `lxu${former.id}` }, '您好')
  expect(message.senderUserId).toBe(`lxu${next.id}`)
})
