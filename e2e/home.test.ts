/*
 * Walks through the home page as a designer and then as an editor: its feed, the search by word
 * and by picture, group messages that sound, and a note from draft to publication. One page is
 * shared and keeps its place, so a test may begin where the one before ended, as the picture
 * search does in the search field. Pictures are drawn inside the browser, which spares the tests
 * any files. What another person does goes directly to the services.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { ask, signedIn } from '../standin/services/testClient'
import { press } from './support/press'
import { told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

const cards = () => page.getByRole('article')
/**
 * Matches part of a tab's name, which is enough as long as the tabs on show differ.
 */
const tab = (name: string) => page.getByRole('tab', { name }).click()

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
  await signIn(page, '13800000001', '设计师')
  await page.getByTitle('首页').click()
})
afterAll(() => workbench?.close())

test('the home page leads on to the projects, and opens where it was left', async () => {
  await page.getByRole('button', { name: '打开项目' }).first().waitFor()
  // The number of projects in the label may vary, so just its form is checked.
  await page.getByRole('button', { name: /^我的项目\(\d+\)$/ }).click()
  await page.getByRole('button', { name: '创建项目' }).waitFor()
  await page.getByTitle('首页').click()

  const home = page.locator('.chat-home')
  // It can be scrolled once it has its content.
  const kept = () =>
    home.evaluate((element) => {
      // Scrolls and reads back what the page has stored. While the content is too short, the
      // position stays below 60 and the poll tries again.
      element.scrollTo(0, 60)
      return localStorage.getItem('chat_home_scroll_position')
    })
  await expect.poll(kept).toBe('60')
  await page.getByRole('button', { name: '工作台' }).click()
  // The home page must really be gone; otherwise the position would be kept by the element and not
  // by what was stored.
  await home.waitFor({ state: 'detached' })
  await page.getByTitle('首页').click()
  // A browser may report a fraction for the position, which rounding removes.
  await expect.poll(() => home.evaluate((element) => Math.round(element.scrollTop))).toBe(60)
})

test('a message in a group sounds', async () => {
  const sound = page.locator('audio')
  // A short sound may be over before the test looks, so the event leaves a mark on the element
  // that stays.
  await sound.evaluate((element) => element.addEventListener('playing', () => element.setAttribute('title', 'heard')))
  // The signed-in user's own number, by which the other account adds them to a group.
  const user = await page.evaluate(() => Number(localStorage.getItem('lxuUid')))
  const client = await signedIn(workbench.services.origin, '13800000002')
  const group = { name: '新家', memberLxuUids: [user] }
  // The first ones may come before the page is connected.
  const writeAndListen = async () => {
    // Each poll creates another group, and with it another message, until one of them is heard.
    await ask(`${workbench.services.origin}/group/create`, 'POST', client.cookie, group)
    return sound.getAttribute('title')
  }
  await expect.poll(writeAndListen, { interval: 300 }).toBe('heard')
})

test('a designer chooses a channel, reads a note and collects it, and follows who wrote it', async () => {
  await cards().first().waitFor()
  await press(page, '自定义频道')
  await press(page, '添加灯光')
  await told(page, '添加成功')
  // The dialog for the channels has to close before the new channel behind it can be chosen.
  await page.keyboard.press('Escape')
  await press(page, '灯光')
  await cards().filter({ hasText: '这样布灯，家里不再惨白' }).first().waitFor()

  await cards().getByRole('button', { name: '这样布灯，家里不再惨白' }).first().click()
  // The cards of the feed can be collected, too.
  await page.getByRole('heading', { name: '这样布灯，家里不再惨白' }).waitFor()
  // The picture opens large, and Escape must close just the viewer, as the note's buttons are
  // needed next.
  await page.locator('.story img').first().click()
  await page.locator('.el-image-viewer__mask').waitFor()
  await page.keyboard.press('Escape')
  const collect = page.getByRole('button', { name: '收藏', exact: true })
  // The state is compared with what it was, so it doesn't matter whether the note was collected
  // before.
  const before = await collect.getAttribute('aria-pressed')
  await collect.click()
  await expect.poll(() => collect.getAttribute('aria-pressed')).not.toBe(before)
  // The pattern asks only for the end of the label, so it still finds the button when following
  // has put something in front of the word.
  const follow = page.getByRole('button', { name: /关注$/ })
  const offered = await follow.textContent()
  await follow.click()
  await told(page, '关注成功')
  await expect.poll(() => follow.textContent()).not.toBe(offered)
  await press(page, '返回')
  await tab('关注')
  await cards().first().waitFor()
})

test('materials, notes and products are found by one word', async () => {
  await page.getByText('请输入搜索内容').click()
  await page.getByRole('button', { name: /^查看/ }).first().waitFor()
  await page.getByPlaceholder('输入关键词、图片、素材ID').fill('餐桌')
  await page.keyboard.press('Enter')
  await page
    .getByRole('button', { name: /^查看.*餐桌/ })
    .first()
    .waitFor()
  await tab('笔记')
  await cards().filter({ hasText: '一个人住，把餐桌放在窗边' }).first().waitFor()
  await tab('商品')
  // Cards with a price are products, which tells them apart from the notes shown a moment ago.
  await expect.poll(() => cards().filter({ hasText: '￥' }).count()).toBeGreaterThan(0)
})

test('a sofa that was cut out of the picture of a room finds sofas', async () => {
  await page.evaluate(async (address) => {
    const drawing = new Image()
    // The drawing is turned into a data address first. Drawn from another origin it would taint
    // the canvas, and `toBlob` would then refuse.
    drawing.src = `data:image/svg+xml,${encodeURIComponent(await (await fetch(address)).text())}`
    await drawing.decode()
    const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 290 })
    // The negative offsets move the room so that the canvas shows the part from 230, 380 to 870,
    // 670.
    canvas.getContext('2d')!.drawImage(drawing, -230, -380)
    const cut = await new Promise<Blob | null>((done) => canvas.toBlob(done))
    await navigator.clipboard.write([new ClipboardItem({ 'image/png': cut! })])
  }, `${workbench.services.origin}/pictures/rooms/3.svg`)
  // The field needs the focus, since pasting goes to the focused element.
  await page.getByPlaceholder('输入关键词、图片、素材ID').click()
  await page.keyboard.press('ControlOrMeta+V')
  await page.getByRole('heading', { name: '以图搜图' }).waitFor()
  const found = page.locator('main img[src*="/goods/"]')
  await expect.poll(() => found.first().getAttribute('src')).toContain('goods/sofa-')
})

test('a note is kept as a draft, published, and found by its readers', async () => {
  await signIn(page, '13800000007', '内容运营')
  await page.getByRole('complementary').getByText('笔记管理', { exact: true }).click()
  await press(page, '新建')
  const form = page.getByRole('dialog', { name: '新建' })
  // Publishing an empty form must fail with a message; the form then stays open and is filled in
  // below.
  await press(form, '发布')
  await form.getByText('请上传图片').waitFor()
  const [picture, cover] = await page.evaluate(() =>
    ['#7f9c96', '#d98f5c'].map((colour) => {
      const canvas = Object.assign(document.createElement('canvas'), { width: 250, height: 200 })
      const brush = canvas.getContext('2d')!
      brush.fillStyle = colour
      brush.fillRect(0, 0, 250, 200)
      // Only what follows the comma of a data address is the encoded picture.
      return canvas.toDataURL().split(',')[1] ?? ''
    }),
  )
  const files = [picture, cover].map((content = '', index) => ({
    name: `${index}.png`,
    mimeType: 'image/png',
    buffer: Buffer.from(content, 'base64'),
  }))
  // Both files are given at once, so the input has to accept several.
  await form.locator('input[type=file][multiple]').first().setInputFiles(files)
  // An address beginning with http shows that a picture has been uploaded and isn't just a local
  // preview.
  await expect.poll(() => form.locator('figure img[src^=http]').count()).toBe(2)
  await form.getByPlaceholder('请输入标题').fill('屋顶上的菜园')
  await press(form, '关联商品')
  const picker = page.getByRole('dialog', { name: '关联商品' })
  await picker.getByRole('row').nth(1).click()
  // Goes to the second page of the list; the product chosen on the first page must stay chosen.
  await picker.getByText('2', { exact: true }).click()
  await picker.getByRole('row').filter({ hasText: '供应商' }).nth(2).click()
  await page.keyboard.press('Escape')
  // A second button for removal appears only if both products have arrived in the form.
  await form.getByRole('button', { name: '移除' }).nth(1).waitFor()
  await press(form, '保存草稿')
  await told(page, '保存成功')

  const written = page.getByRole('row').filter({ hasText: '屋顶上的菜园' })
  await press(written, '编辑')
  const stored = page.getByRole('dialog', { name: '编辑' })
  // The draft is read from the services again and must still have its two products.
  await expect.poll(() => stored.getByRole('button', { name: '移除' }).count()).toBe(2)
  await press(stored, '发布')
  await told(page, '发布成功')
  await written.waitFor()

  await page.getByTitle('首页').click()
  await cards().filter({ hasText: '屋顶上的菜园' }).waitFor()
})
