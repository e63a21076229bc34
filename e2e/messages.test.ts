/*
 * Lets a designer and a customer chat through two running apps on the same services, and checks
 * that no text or message is lost when lines break, compete or end. A replaced WebSocket in each
 * page makes this possible: events sent into the page cut the line, restore it or end it with a
 * code. The tests build on one another, since messages sent in one are looked for in later ones,
 * and the conversation that is open at the end of one is often the starting point of the next. Run
 * alone or in another order, several of them would not find what they wait for.
 */
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest'
import { press } from './support/press'
import { told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWorkbench, type Workbench } from './support/workbench'

/** Two computers on the same services: a designer, and a customer whom they work for. */
const workbenches: Workbench[] = []
let designer: Page
let customer: Page

/** Lets the page's line to the messaging provider break, and come back when the test allows it, or end with a code. */
function holdLines() {
  // The function is handed to the page as source text, so everything it uses has to be declared
  // within it or belong to the browser.
  const Real = WebSocket
  // Every socket in the order of its making. The last one is taken for the line in use.
  const lines: WebSocket[] = []
  let isBroken = false
  window.WebSocket = class extends Real {
    constructor(address: string | URL) {
      // While the line is broken, each new attempt is sent to a local port instead of the
      // provider, so reconnecting does not help until the state changes.
      super(isBroken ? 'ws://127.0.0.1:9' : address)
      lines.push(this)
    }
  }
  window.addEventListener('line', (event) => {
    const { detail } = event as CustomEvent<string | number>
    // Set before the socket is closed, so that a reconnection set off by the closing already meets
    // the broken state. Anything but "broken" makes new lines whole, a number too.
    isBroken = detail === 'broken'
    if (isBroken) lines.at(-1)?.close()
    if (typeof detail !== 'number') return
    // The page hears this as a message from the provider: 31010 arrives as {"ended":31010}. The
    // socket itself is not closed here.
    lines.at(-1)?.dispatchEvent(new MessageEvent('message', { data: JSON.stringify({ ended: detail }) }))
  })
}
/** A number is the code that the provider ends it with. */
const setLine = (page: Page, state: 'broken' | 'whole' | number) =>
  page.evaluate((detail) => void window.dispatchEvent(new CustomEvent('line', { detail })), state)

const field = (page: Page) => page.getByPlaceholder('请输入聊天内容...')
const talkWith = (page: Page, name: string | RegExp) =>
  page.locator('.conversation-list').getByRole('button', { name }).click()
const said = (page: Page, text: string) => page.locator('.message-list').getByText(text, { exact: true })
/**
 * Only the hash changes, so the document is not loaded anew and the replaced WebSocket stays in
 * force.
 */
const visit = (page: Page, address: string) => page.evaluate((hash) => void (location.hash = hash), address)

const isWriting = (page: Page) => field(page).evaluate((element) => element === document.activeElement)

/**
 * Returns without waiting for the message to arrive. Callers look for it themselves where that
 * matters.
 */
async function say(page: Page, text: string) {
  await field(page).fill(text)
  await field(page).press('Enter')
}

async function enter(workbench: Workbench, account: string, role: string) {
  const page = await workbench.mainWindow()
  // An init script takes effect only in documents loaded after it is added, so it has to come
  // before signing in.
  await page.addInitScript(holdLines)
  await signIn(page, account, role)
  await visit(page, '/chat/message')
  return page
}

beforeAll(async () => {
  const first = await openWorkbench()
  // Noted at once, so that this workbench is closed at the end even if the second one fails to
  // open.
  workbenches.push(first)
  // Not awaited yet: the designer signs in while the second workbench is still starting.
  const entering = enter(first, '13800000001', '设计师')
  const second = await openWorkbench({ beside: first })
  workbenches.push(second)
  ;[designer, customer] = await Promise.all([entering, enter(second, '13800000002', '玩家')])
})
afterAll(() => Promise.all(workbenches.map((workbench) => workbench.close())))

test('what one user sends the other has at once, and what is being typed is never lost', async () => {
  await talkWith(designer, /明远/)
  await talkWith(customer, /书瑶/)
  await say(designer, '新方案发您了')
  await said(customer, '新方案发您了').waitFor()
  await said(designer, '新方案发您了').waitFor()
  // The text may leave the field only once it is sent, which the designer's own list has just
  // shown.
  expect(await field(designer).inputValue()).toBe('')

  // An Enter that takes over what an input method proposes is no wish to send.
  const input = await designer.context().newCDPSession(designer)
  await field(designer).focus()
  // Playwright's keyboard does not compose text, so the browser is told over its debugging
  // protocol that "hao" is being typed, with the caret behind its third letter.
  await input.send('Input.imeSetComposition', { text: 'hao', selectionStart: 3, selectionEnd: 3 })
  await field(designer).dispatchEvent('keydown', { key: 'Enter', isComposing: true })
  // Takes the place of the composed "hao", as when a proposal is accepted. The Enter before and
  // after it must not have sent anything.
  await input.send('Input.insertText', { text: '好的，' })
  await field(designer).dispatchEvent('keyup', { key: 'Enter' })
  expect(await field(designer).inputValue()).toBe('好的，')

  await field(designer).press('Shift+Enter')
  await press(designer, '表情')
  await designer.getByTitle('笑', { exact: false }).first().click()
  await expect.poll(() => isWriting(designer)).toBe(true)
  // Shift+Enter has to break the line instead of sending, and the emoji has to land behind the
  // break, where the caret was.
  expect(await field(designer).inputValue()).toMatch(/^好的，\n.+/)
  // Takes the line break and the emoji out again, so that the draft can be compared exactly below.
  await field(designer).fill('好的，')

  await talkWith(designer, /亦辰设计/)
  // Each conversation has a draft of its own, so this one must not show the text meant for the
  // other.
  expect(await field(designer).inputValue()).toBe('')
  await visit(designer, '/chat/contacts')
  // Without this wait the hash could change back before the message page was really left, and the
  // draft would not be put to the test.
  await designer.getByRole('heading', { name: /联系人/ }).waitFor()
  await visit(designer, '/chat/message')
  await talkWith(designer, /明远/)
  expect(await field(designer).inputValue()).toBe('好的，')
})

test('a broken line keeps the text, and brings what was missed when it is back', async () => {
  await setLine(designer, 'broken')
  // Going away and coming back makes the page load the conversation over the broken line, which
  // has to fail visibly.
  await talkWith(designer, /亦辰设计/)
  await talkWith(designer, /明远/)
  await designer.getByText('消息加载失败').waitFor()
  await say(customer, '第一条')
  await say(customer, '第二条')
  await say(designer, '马上回复')
  await designer.getByText('消息发送失败，请重试').waitFor()
  expect(await field(designer).inputValue()).toBe('马上回复')
  await setLine(designer, 'whole')
  await said(designer, '第二条').waitFor()
  await said(designer, '新方案发您了').waitFor()
  // Collects the numbered messages in the order shown. One that was brought twice would give three
  // entries and fail, just as a wrong order would.
  const missed = async () => (await designer.locator('.message-list').innerText()).match(/第.条/g)
  await expect.poll(missed).toEqual(['第一条', '第二条'])
  // Nothing is typed again: the text that could not be sent is still in the field.
  await press(designer, '发送')
  await said(customer, '马上回复').waitFor()
  expect(await isWriting(designer)).toBe(true)
})

test('whom a link names during an outage is shown when it is over', async () => {
  await visit(designer, '/chat/contacts')
  await setLine(designer, 'broken')
  // Filtered by name and by role, since either alone may fit more than one card.
  const contact = designer.getByRole('article').filter({ hasText: '周明远' }).filter({ hasText: '玩家' })
  await press(contact, '发消息')
  await designer.getByText('消息连接失败，恢复后将打开该会话').waitFor()
  await setLine(designer, 'whole')
  // This message comes from the test before, and shows that the conversation with the right person
  // was opened.
  await said(designer, '第二条').waitFor()
  expect(await isWriting(designer)).toBe(true)
})

const pixel = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='

test('pictures are sent by file and by paste', async () => {
  // The address of the last picture that the customer sees. Reading it waits for a picture, so the
  // conversation must already hold one when the test begins.
  const picture = () => customer.locator('.message-list .opening-picture img').last().getAttribute('src')
  const before = await picture()
  const chooser = designer.locator('.message-composer input[type=file]')
  await chooser.setInputFiles({ name: '报价.pdf', mimeType: 'application/pdf', buffer: Buffer.from('x') })
  await told(designer, '不支持的文件类型: .pdf')
  const photo = { name: '客厅.png', mimeType: 'image/png', buffer: Buffer.from(pixel, 'base64') }
  // As a proxy before the services does.
  const tooLarge = { status: 413, headers: { 'access-control-allow-origin': '*' }, body: '<html>' }
  // Answers only the next upload this way, and the same photo then goes through to the services.
  // Without the access header in the answer, the page could not read the status and would see a
  // mere network error.
  await designer.route('**/api/uploadFile', (route) => route.fulfill(tooLarge), { times: 1 })
  await chooser.setInputFiles(photo)
  await told(designer, '内容过大，服务未接收')
  await chooser.setInputFiles(photo)
  await expect.poll(picture).not.toBe(before)
  // The new point of comparison, so that the pasted picture is told apart from the one chosen by
  // file.
  const chosen = await picture()
  // As large as a photo on the screen.
  await field(designer).evaluate(async (element) => {
    const canvas = new OffscreenCanvas(1000, 800)
    const context = canvas.getContext('2d')!
    const noise = context.createImageData(1000, 800)
    // The browser fills at most 65,536 bytes in one call, so the 1000 × 800 × 4 = 3,200,000 bytes
    // are filled in 64 pieces. Each piece is a view of the same memory, not a copy. Noise hardly
    // compresses, which keeps the file large.
    for (let at = 0; at < noise.data.length; at += 50_000) crypto.getRandomValues(noise.data.subarray(at, at + 50_000))
    context.putImageData(noise, 0, 0)
    const clipboardData = new DataTransfer()
    clipboardData.items.add(new File([await canvas.convertToBlob()], 'pasted.png', { type: 'image/png' }))
    // Has to bubble, so that a listener on an element around the field hears it as well.
    element.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true }))
  })
  await expect.poll(picture).not.toBe(chosen)
})

test('twelve pictures chosen together all arrive, also one that the storage makes no small picture of', async () => {
  // The customer looks at another conversation, so that the pictures stay unread and can be
  // counted in the list.
  await talkWith(customer, /沟通群/)
  const size = 3000
  // A bitmap of 54 bytes of header and three for each pixel, 27,000,054 in all. Rows of 9,000
  // bytes divide by four, so they need no padding.
  const bitmap = Buffer.alloc(54 + size * size * 3, 200)
  // The header after its two letters: 13 values of four bytes from offset 2, the last of which
  // ends at 54. Two of its fields are only two bytes wide and share one value: 1 plane below, 24
  // bits per pixel above.
  const fields = [bitmap.length, 0, 54, 40, size, size, (24 << 16) | 1, 0, 0, 0, 0, 0, 0]
  bitmap.write('BM')
  fields.forEach((value, index) => bitmap.writeUInt32LE(value, 2 + 4 * index))
  const pictures = Array.from({ length: 12 }, (_, index) => join(workbenches[0]!.folder, `${index}.png`))
  // Only the first file is the large bitmap, in spite of its ending. The other eleven are the tiny
  // picture.
  await Promise.all(pictures.map((path, index) => writeFile(path, index ? Buffer.from(pixel, 'base64') : bitmap)))
  await designer.locator('.message-composer input[type=file]').setInputFiles(pictures)
  const entry = customer.locator('.conversation-list').getByRole('button', { name: /书瑶/ })
  // The unread count is the last line of the entry, so a text that ends in a line with 12 means
  // that every picture arrived.
  await expect.poll(() => entry.innerText()).toMatch(/\n12$/)
})

/** Counts how often the page has told of a message by its sound. */
function countSounds() {
  // Replacing the method on the prototype reaches every audio element, also those made later.
  // Nothing is played, and each call of countSounds starts again from zero.
  const { prototype } = HTMLMediaElement
  Object.assign(window, { sounds: 0 })
  prototype.play = async () => {
    ;(window as unknown as { sounds: number }).sounds++
  }
}
const sounds = (page: Page) => page.evaluate(() => (window as unknown as { sounds: number }).sounds)

test('a user has their messages on several computers, and what they read or write on one makes no sound on another', async () => {
  const second = await openWorkbench({ beside: workbenches[0] })
  // Registered right after opening, so that the third workbench is closed even if the test fails
  // halfway.
  onTestFinished(() => second.close())
  const other = await enter(second, '13800000001', '设计师')
  // Opening the conversation clears what is unread in it. Moving on to another leaves the next
  // message unread, so the count below must be exactly 1.
  await talkWith(designer, /明远/)
  await talkWith(designer, /亦辰设计/)
  await designer.evaluate(countSounds)
  await talkWith(customer, /书瑶/)
  await say(customer, '两台电脑都看得到吗？')
  const entry = (page: Page) => page.locator('.conversation-list').getByRole('button', { name: /明远/ }).first()
  // The class [^] also matches line breaks, so the unread count may stand any number of lines
  // below the text.
  await expect.poll(() => entry(designer).innerText()).toMatch(/两台电脑[^]*\n1$/)
  expect(await sounds(designer)).toBe(1)

  await talkWith(other, /明远/)
  await said(other, '两台电脑都看得到吗？').waitFor()
  // Read on the other computer, the message must lose its mark here as well.
  await expect.poll(() => entry(designer).innerText()).not.toMatch(/\n1$/)
  await say(other, '看得到')
  await expect.poll(() => entry(designer).innerText()).toContain('看得到')
  // Still the one sound of the customer's message: the user's own reply, written elsewhere, shows
  // in the list but stays silent.
  expect(await sounds(designer)).toBe(1)
})

test('where the provider keeps one line alone, the user is asked, and finds their messages when they look for them', async () => {
  await talkWith(designer, /明远/)
  await field(designer).fill('写到一半')
  const question = designer.getByText('您的账号正在其他设备或窗口上使用消息，此处已断开')
  await setLine(designer, 31010)
  await question.waitFor()
  await press(designer, '重新连接')
  // The draft has outlived the lost line and the new connection, and is sent without being typed
  // again.
  await press(designer, '发送')
  await said(customer, '写到一半').waitFor()

  await setLine(designer, 31010)
  await question.waitFor()
  // Declined this time, so the message that follows is sent while the designer has no line.
  await press(designer, '取消')
  await visit(designer, '/chat/contacts')
  await designer.getByRole('heading', { name: /联系人/ }).waitFor()
  await say(customer, '还在吗？')
  await visit(designer, '/chat/message')
  await talkWith(designer, /明远/)
  await said(designer, '还在吗？').waitFor()
  // Opening the messages connects again by itself, and must not bring the question back.
  expect(await question.count()).toBe(0)
})

test('a line that the provider ends for reasons of its own is put up again when the next page is opened', async () => {
  await visit(designer, '/chat/contacts')
  await designer.getByRole('heading', { name: /联系人/ }).waitFor()
  const entry = designer.getByRole('navigation').getByRole('button', { name: '消息' })
  // The text of the menu entry serves as the measure: it has to change once the missed message is
  // counted.
  const before = await entry.innerText()
  await setLine(designer, 31011)
  await say(customer, '在忙吗')
  // Makes sure that the message was sent while the designer's line was down, before the next page
  // puts it up again.
  await said(customer, '在忙吗').waitFor()
  await visit(designer, '/chat/commonReply')
  await expect.poll(() => entry.innerText()).not.toBe(before)
  await visit(designer, '/chat/message')
  // Leaves the conversation open, and with it the message read.
  await talkWith(designer, /明远/)
})

test('a group is made in the address book, and who is removed from it learns that', async () => {
  await visit(designer, '/chat/contacts')
  await press(designer, '选择联系人')
  const contact = designer.getByRole('article').filter({ hasText: '周明远' }).filter({ hasText: '玩家' })
  // Clicking the role on the card selects the contact.
  await contact.getByText('玩家').click()
  await press(designer, '创建群聊')
  await talkWith(designer, /周明远的群聊/)
  await talkWith(customer, /周明远的群聊/)
  await say(customer, '大家好')
  await said(designer, '大家好').waitFor()

  await press(designer, '移除群成员')
  await designer.locator('.el-checkbox').filter({ hasText: '明远' }).click()
  await press(designer, '删除')
  await press(designer.getByRole('dialog', { name: '提示' }), '确定')
  await customer.getByText('你已不在该群聊中！').waitFor()
  await press(customer, '确定')
  await expect.poll(() => customer.locator('.conversation-list').getByText('周明远的群聊').count()).toBe(0)
  // The customer's field is still there after the removal, but a message from it has to be
  // refused.
  await say(customer, '还在吗')
  // Looked for among the brief notices, so that the dialog with the same words, confirmed above,
  // cannot pass for it.
  await customer.locator('.el-message').getByText('你已不在该群聊中！').waitFor()
})

test('a link of the companion client puts the project into the chat, from where it is opened', async () => {
  await talkWith(designer, /沟通群/)
  // The link names its sender by the id that the page stores, so it must be that of the designer
  // signed in here.
  const lxuUid = await designer.evaluate(() => localStorage.getItem('lxuUid'))
  // Starts the app a second time with the link, and the window that is already open is expected to
  // show the card.
  await workbenches[0]!.startAgain(`lxu://open?receiverId=1&srcLxuUid=${lxuUid}&msgType=group`)
  const card = designer.getByRole('article').filter({ has: designer.getByRole('button', { name: '打开项目' }) })
  await card.waitFor()
  expect(await card.count()).toBe(1)
  await press(card, '打开项目')
  await designer.getByText('首次使用，请点击页面右上角，下载并安装绘境软件').waitFor()
  await press(designer, '确定')
})

test('picked collaborators come back to the form that waits for them', async () => {
  await designer.evaluate(() => {
    // The parked form carries the id of the user who left it, here the one signed in.
    const parkedBy = localStorage.getItem('lxuUid')
    localStorage.setItem('ruleForm_houses', JSON.stringify({ name: '林间小屋', assistList: [], parkedBy }))
  })
  await visit(designer, '/chat/contacts?houses=1')
  await designer.getByRole('article').first().getByText('云助理', { exact: true }).last().click()
  await press(designer, '确定加入(1)')
  // The address asks for the contacts with houses=1 and returns to the form with -1.
  await expect.poll(() => designer.url()).toContain('/chat/templateroom?houses=-1')
  const form = await designer.evaluate(() => JSON.parse(localStorage.getItem('ruleForm_houses') ?? '') as object)
  // Further fields of the picked person are allowed, but the list must hold exactly one entry, and
  // the name entered before must still be there.
  expect(form).toMatchObject({ name: '林间小屋', assistList: [{ deptName: '云助理' }] })
})
