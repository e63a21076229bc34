/*
 * Tries single components, each shown by its name in a gallery that is opened once for all tests.
 * The tests act as a user would, by keys, mouse and picked files, and then read the page: its
 * messages, its focus, or the values that an example prints as text. Much of it happens with a
 * delay, so most checks poll. Many of them first wait for a sign that loading is over, since an
 * action before it would meet the wrong rows or an older state.
 */
import type { Locator } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openGallery } from './support/gallery'

let gallery: Awaited<ReturnType<typeof openGallery>>
beforeAll(async () => void (gallery = await openGallery()))
// The gallery is unset when opening it failed.
afterAll(() => gallery?.close())

/** Picks files as the user would. They are made in the page, whatever their size. */
const pick = (field: Locator, ...files: { name: string; type: string; size?: number }[]) =>
  field.locator('input[type=file]').evaluate((input: HTMLInputElement, files) => {
    // A page can't construct a `FileList` directly, but a `DataTransfer` gives one that the input
    // accepts. Setting it fires no event, so the change is announced by hand, and it bubbles to
    // reach listeners further out.
    const picked = new DataTransfer()
    // The bytes are all zero: name, type and size are what a test can vary.
    for (const { name, type, size = 8 } of files) picked.items.add(new File([new Uint8Array(size)], name, { type }))
    input.files = picked.files
    input.dispatchEvent(new Event('change', { bubbles: true }))
  }, files)
const png = (name: string) => ({ name: `${name}.png`, type: 'image/png' })
/**
 * 1024 × 1024 bytes, so `50 * megabyte + 1` is the first size beyond 50 MB.
 */
const megabyte = 1_048_576
const isFocused = (field: Locator) => field.evaluate((element) => element === document.activeElement)

test('a management list searches, edits with the reason of a refusal, and deletes after a question', async () => {
  const page = await gallery.show('ExampleManagement')
  const rows = page.getByRole('row')
  await rows.filter({ hasText: '现代简约3室2厅样板间' }).first().waitFor()

  // The spaces around the words must not count in the search.
  await page.getByPlaceholder('搜索样板间名称').pressSequentially(' 意式轻奢5室 ')
  await page.keyboard.press('Enter')
  await page.getByText('共 333 条').waitFor()

  await page.getByRole('button', { name: '编辑' }).first().click()
  const form = page.getByRole('dialog', { name: '编辑样板间' })
  await form.getByLabel('名称').fill('现代简约3室2厅样板间')
  await form.getByText('保 存').click()
  // The refusal names its reason and leaves the form open with what was typed.
  await page.getByText('名称已存在').waitFor()
  expect(await form.getByLabel('名称').inputValue()).toBe('现代简约3室2厅样板间')
  // The form holds a changed name, so Escape asks before it throws that away.
  await page.keyboard.press('Escape')
  await page.getByText('确认放弃填写的内容吗?').waitFor()
  await page.getByRole('button', { name: '确认' }).click()
  await form.waitFor({ state: 'hidden' })

  await page.getByRole('button', { name: '编辑' }).first().click()
  await form.getByLabel('名称').fill('意式轻奢5室2厅样板间（复式）')
  await form.getByLabel('名称').press('Enter')
  // Name and state are looked for in one row: saving the name must not lose the rest of the
  // record.
  await rows.filter({ hasText: '意式轻奢5室2厅样板间（复式）' }).filter({ hasText: '已发布' }).waitFor()

  await page.getByRole('button', { name: '删除' }).first().click()
  // The harmless button has the focus, so Enter deletes nothing. Without this wait the key could
  // go to the page behind the question.
  await expect.poll(() => isFocused(page.getByRole('button', { name: '取消' }))).toBe(true)
  await page.keyboard.press('Enter')
  expect(await rows.filter({ hasText: '（复式）' }).count()).toBe(1)
  await page.getByRole('button', { name: '删除' }).first().click()
  await page.getByRole('button', { name: '确定' }).click()
  // One less than the 333 found before, so the list still keeps to the search.
  await page.getByText('共 332 条').waitFor()
})

test('ticks belong to the shown page, and a running mark to its row', async () => {
  const page = await gallery.show('WideTable')
  const ticked = page.getByText('已选：')
  const scroll = (top: number) => page.locator('.list-table .box').evaluate((box, top) => box.scrollTo(0, top), top)
  // A row counts as running while something in it is marked as disabled.
  const running = page.getByRole('row').filter({ has: page.locator('[aria-disabled=true]') })
  await page.getByRole('button', { name: '更新 1', exact: true }).waitFor()
  await page.getByRole('checkbox', { name: '全选' }).press(' ')
  // Drafts can't be ticked.
  await expect.poll(() => ticked.textContent()).toContain('已选：965')
  // A click on the row's text takes its tick away, which makes 965 into 964.
  await page.getByText('新中式4室2厅样板间').first().click()
  expect(await ticked.textContent()).toContain('已选：964')

  await page.getByRole('button', { name: '更新 2', exact: true }).click()
  // The row that had the focus last stays in the page.
  await page.getByRole('button', { name: '更新 1', exact: true }).focus()
  await scroll(9000)
  // Row 2 has left the page altogether, and its mark with it. When it is built again after
  // scrolling back, the mark must come from what the list remembers, not from the old element.
  await expect.poll(() => running.count()).toBe(0)
  await scroll(0)
  await expect.poll(() => running.textContent()).toContain('更新 2')

  await page.locator('.el-pager').getByText('2', { exact: true }).click()
  await page.getByRole('button', { name: '更新 1002' }).waitFor()
  // Both are compared at once, so a failure shows the two values together. Neither the ticks nor
  // the mark may pass to rows of the second page.
  expect([await ticked.textContent(), await running.count()]).toEqual([expect.stringContaining('已选：0'), 0])
})

test('rows stay where the user looks at them when one above them is deleted', async () => {
  const page = await gallery.show('ExampleManagement')
  await page.getByRole('button', { name: '删除' }).first().click()
  await page.getByRole('button', { name: '确定' }).click()
  // Scrolls right after the answer, so that the row is looked at while the deletion is still to
  // arrive.
  await page.locator('.list-table .box').evaluate((box) => box.scrollTo(0, 200))
  // A handle keeps to this very element. A locator would count again after the deletion and could
  // find the next row of the same name.
  const row = await page.getByRole('row').filter({ hasText: '龙湖·春江彼岸' }).nth(2).elementHandle()
  const top = () => row.evaluate((row) => row.getBoundingClientRect().top)
  // Measured before the new total appears; from then on the row must stand at the same height
  // although one above it is gone.
  const before = await top()
  await page.getByText('共 4999 条').waitFor()
  await expect.poll(top).toBe(before)
})

test('what the keyboard reaches in a wide table lies beneath none of the columns that stay', async () => {
  const page = await gallery.show('WideTable')
  const isOpen = (place: string) =>
    page.locator(place).evaluate((reached) => {
      const { x, y, width, height } = reached.getBoundingClientRect()
      // Asks what lies on top at the middle of the reached element. Were a fixed column covering
      // it, the hit would belong to another cell.
      const hit = document.elementFromPoint(x + width / 2, y + height / 2)!
      return reached.closest('[role=cell]')!.contains(hit)
    })
  await page.getByRole('button', { name: '更新 1', exact: true }).focus()
  // Goes backwards from the button to the switch, which the table has to scroll into the open.
  await page.keyboard.press('Shift+Tab')
  await expect.poll(() => isOpen('[role=switch]:focus')).toBe(true)
})

test('cards go on loading while the user scrolls, and few of them stand in the page', async () => {
  const page = await gallery.show('ExampleMarket')
  await page.locator('article').first().waitFor()
  const scrolled = page.locator('.list-scroll > .box')
  const height = () => scrolled.evaluate((box) => box.scrollHeight)
  const before = await height()
  await scrolled.hover()
  // The comma turns the wheel first and then gives the height, so each attempt scrolls further and
  // lets more cards load.
  await expect.poll(async () => (await page.mouse.wheel(0, 5000), height())).toBeGreaterThan(before * 4)
  // The height grew more than fourfold while the number of cards stayed small: those far from view
  // are taken out of the page.
  expect(await page.locator('article').count()).toBeLessThan(40)
})

test('lists and walls of pictures stand where they were left', async () => {
  const page = await gallery.show('KeptPlaces')
  const scrollTo = async (selector: string, top: number) => {
    const box = page.locator(selector)
    // Heights that were guessed are known once the items stand there, and the box moves by the difference.
    const settled = async (box: Element, top: number) => {
      // Runs in the page, so it gets `top` as an argument. It sets the place, waits 200 ms and
      // reads it again. A differing number means that the heights still moved, and the poll sets
      // it once more.
      box.scrollTo(0, top)
      await new Promise((passed) => setTimeout(passed, 200))
      return box.scrollTop
    }
    await expect.poll(() => box.evaluate(settled, top)).toBe(top)
  }
  const scrolled = (selector: string) => page.locator(selector).evaluate((box) => box.scrollTop)
  const choose = (name: string) => page.getByRole('tab', { name }).click()

  await scrollTo('.wall', 2000)
  // The first picture has to be gone from the page, or finding the same captions later would say
  // little about the place.
  await page.getByText('1 现代简约3室2厅样板间', { exact: true }).waitFor({ state: 'detached' })
  const seen = await page.locator('figcaption').allTextContents()
  expect(seen.length).toBeLessThan(30)
  await choose('卡片')
  await scrollTo('.card-grid .box', 2500)
  await choose('瀑布流')
  await expect.poll(() => scrolled('.wall')).toBe(2000)
  // The same scroll position is not enough: the pictures that stand there must be the same as
  // well.
  expect(await page.locator('figcaption').allTextContents()).toEqual(seen)
  await choose('卡片')
  await expect.poll(() => scrolled('.card-grid .box')).toBe(2500)
})

test('a dialog gives its answer, is closed by Escape, and by nothing beside it', async () => {
  const page = await gallery.show('Dialogs')
  const answer = page.locator('main > p')
  const dialog = page.getByRole('dialog', { name: '选择户型' })
  await page.getByText('打开并等待回答').click()
  // A click beside the dialog. Were it closed by that, the next click would find nothing to
  // choose.
  await page.mouse.click(1300, 580)
  await dialog.getByText('B2 户型').click()
  await expect.poll(() => answer.textContent()).toBe('回答：B2 户型')
  await page.getByText('打开并等待回答').click()
  await dialog.getByText('B2 户型').waitFor()
  await page.keyboard.press('Escape')
  // Escape answers too, with no choice, so whoever waits for the dialog isn't left waiting.
  await expect.poll(() => answer.textContent()).toBe('回答：没有选择')
})

test('a form in a drawer opens for typing, keeps its text, and leads to what is missing', async () => {
  const page = await gallery.show('Dialogs')
  const opener = page.getByRole('button', { name: '抽屉表单' })
  const drawer = page.getByRole('dialog', { name: '创建样板间' })
  const question = page.getByRole('dialog', { name: '提示' })
  const name = drawer.getByLabel('名称')

  // The second click of the pair must neither disturb the drawer nor take the focus from its first
  // field.
  await opener.dblclick()
  await expect.poll(() => isFocused(name)).toBe(true)
  // Types to wherever the focus is, without touching the field.
  await page.keyboard.type('样板间')
  await page.keyboard.press('Escape')
  await question.getByRole('button', { name: '取消' }).click()
  await question.waitFor({ state: 'hidden' })
  expect(await name.inputValue()).toBe('样板间')

  // Moves down the form, away from the name that is about to be missing. Saving then has to scroll
  // back to the top, where the empty field stands.
  await drawer.getByLabel('备注').scrollIntoViewIfNeeded()
  await name.fill('')
  await drawer.getByLabel('备注').fill('南向')
  await drawer.getByRole('button', { name: '保存' }).click()
  await expect.poll(() => drawer.locator('.el-drawer__body').evaluate((body) => body.scrollTop)).toBe(0)

  await name.fill('样板间')
  // The path is relative to the working directory, so the tests have to be started in the
  // project's folder.
  await drawer.locator('.one-file input[type=file]').setInputFiles('static/256x256.png')
  await pick(drawer.locator('.lxu-upload').first(), png('客厅'))
  await expect.poll(() => drawer.locator('.el-form-item__error').count()).toBe(0)
  // This upload is still running when Enter asks to save, and the form refuses until it is done.
  await pick(drawer.locator('.file-uploads'), { name: '很慢的合同.pdf', type: 'application/pdf' })
  await name.press('Enter')
  await page.getByText('还有内容未传输完成，请稍后再保存').waitFor()

  await drawer.getByRole('button', { name: '取消' }).click()
  await drawer.waitFor({ state: 'hidden' })
  // Closing gives the focus back to the button that opened the drawer, so the keyboard goes on
  // from there.
  expect(await isFocused(opener)).toBe(true)
})

test('a page table asks with its fields, page and tab', async () => {
  const page = await gallery.show('SearchTable')
  // The example prints its last question as JSON, which is read back here.
  const asked = async () => JSON.parse((await page.locator('code').textContent()) ?? '{}')
  await expect.poll(asked).toEqual({ page: 1, limit: 20, total: 0, tabValue: '0' })
  // Leaves the first page on purpose: the search that follows must begin at page 1 again.
  await page.locator('.el-pager').getByText('3', { exact: true }).click()
  await page.getByPlaceholder('请输入样板间名称').fill('新中式')
  await page.getByText('查询', { exact: true }).click()
  // The total is the one known when the question was asked, still 5000. The answer brings 1000,
  // which the next question carries.
  await expect.poll(asked).toMatchObject({ name: '新中式', page: 1, total: 5000 })
  await page.getByText('共 1000 条').waitFor()
  await page.locator('.el-pager').getByText('3', { exact: true }).click()
  await expect.poll(asked).toMatchObject({ name: '新中式', page: 3, total: 1000 })
  await page.getByText('重置').click()
  // `toEqual` also shows that the name is gone. The page stays at 3 and the total is still that of
  // the search before.
  await expect.poll(asked).toEqual({ page: 3, limit: 20, total: 1000, tabValue: '0' })
  await page.getByText('历史记录').click()
  await expect.poll(asked).toMatchObject({ page: 1, tabValue: '1' })
})

test('pictures are checked, uploaded side by side, and put in order', async () => {
  const page = await gallery.show('Uploads')
  const field = page.locator('.lxu-upload').first()
  const pictures = field.locator('figure')
  // The ends of the sources serve to tell the pictures apart and to follow their order.
  const sources = () =>
    pictures.locator('img').evaluateAll((all) => all.map((img) => (img as HTMLImageElement).src.slice(-30)))
  await pictures.nth(1).waitFor()

  // Two pictures are there already, and five more would make seven. The whole choice is turned
  // down, not just the one too many.
  await pick(field, ...[1, 2, 3, 4, 5].map((number) => png(`${number}`)))
  await page.getByText('上传数量不能大于6张').waitFor()
  // Each file breaks one rule: the first has the right ending but the wrong type, the second the
  // right type but one byte too many.
  await pick(field, { name: '图纸.png', type: 'application/pdf' }, { ...png('大图'), size: 50 * megabyte + 1 })
  await page.getByText('只能上传 PNG、JPEG、JPG 文件').waitFor()
  await page.getByText('文件大小不能超过 50MB').waitFor()
  expect(await pictures.count()).toBe(2)

  await pick(field, png('沙发'), png('失败'))
  await page.getByText('文件已损坏').waitFor()
  // The damaged picture is left out and the other one kept, which makes three. Both starts come
  // before the end, so the uploads didn't wait for each other.
  await expect.poll(() => page.locator('.screen > p').textContent()).toBe('3 张 start start end')

  const [first, second, third] = await sources()
  // The place of the last picture is taken before dragging, because the pictures move once it has
  // begun.
  const { x, y } = (await pictures.last().boundingBox())!
  await pictures.first().hover()
  await page.mouse.down()
  // As a hand does it: letting go once the others have moved and made room.
  const order = async () => {
    // Three moves, each a pixel further, so that the pointer really moves at every attempt.
    for (const step of [0, 1, 2]) await page.mouse.move(x + 70 + step, y + 70)
    return sources()
  }
  // The pause between attempts gives the others time to make room. The first picture moves to the
  // end and the other two move up.
  await expect.poll(order, { interval: 250 }).toEqual([second, third, first])
  await page.mouse.up()
  await expect.poll(sources).toEqual([second, third, first])
  // The pointer has to be over the picture before its delete button is used.
  await pictures.first().hover()
  await pictures.first().getByLabel('删除').click()
  await expect.poll(sources).toEqual([third, first])
})

test('a text takes pictures in their order, from its dialog and from the clipboard, and goes on behind a video', async () => {
  const page = await gallery.show('Editor')
  const text = page.locator('[data-slate-editor]')
  // Puts the caret into the text; pictures are inserted there.
  await text.getByText('为主').click()
  await page.locator('[data-menu-key=imageMenu]').click()
  await page.getByText('将文件拖放到此窗口即可上传').waitFor()
  // Exactly 5 MB is already refused, and so is the PDF. The two that are left must come into the
  // text in the order in which they were picked.
  await pick(
    page.locator('.file-drop'),
    { ...png('大图'), size: 5 * megabyte },
    { name: '图纸.pdf', type: 'application/pdf' },
    { name: '一.gif', type: 'image/gif' },
    png('二'),
  )
  await page.getByText('上传图片大小不能超过 5MB!').waitFor()
  await page.getByText('只能上传 png 或 jpg 或 gif 格式的文件！').waitFor()
  // Waits until the button can be used.
  await page.locator('.el-button:not(.is-disabled)', { hasText: '确 定' }).click()
  // Cuts the type out of a data address: "data:image/gif;…" gives "image/gif", the nine characters
  // behind "data:".
  const written = () =>
    page.locator('.rich-html img').evaluateAll((all) => all.map((img) => (img as HTMLImageElement).src.slice(5, 14)))
  await expect.poll(written).toEqual(['image/gif', 'image/png'])

  await page.context().grantPermissions(['clipboard-write'])
  await page.evaluate(async () => {
    const picture = new OffscreenCanvas(1, 1)
    // A canvas without a context can't be converted to a blob, so one is asked for although
    // nothing is drawn.
    picture.getContext('2d')
    await navigator.clipboard.write([new ClipboardItem({ 'image/png': picture.convertToBlob() })])
  })
  await text.getByText('为主').click()
  await page.keyboard.press('ControlOrMeta+V')
  await expect.poll(written).toHaveLength(3)

  await text.getByText('现代简约').click()
  const video = async (size: number) => {
    // While a test waits for the file chooser, the browser opens no window of its own. The files
    // are then put into the input by `pick`.
    const chooser = page.waitForEvent('filechooser')
    await page.locator('[data-menu-key=uploadVideo]:not(.disabled)').click()
    await chooser
    await pick(page.locator('.lxu-editor'), { name: '样板间.mp4', type: 'video/mp4', size })
  }
  // One byte over the limit is refused first; the small file after it shows that the button still
  // works.
  await video(50 * megabyte + 1)
  await page.getByText('视频大小不能超过50MB').waitFor()
  await video(8)
  await text.locator('video').waitFor()
  // Typing starts once the editor is free again, or the keys could be lost.
  await page.locator('.lxu-editor .el-loading-mask').waitFor({ state: 'hidden' })
  await page.keyboard.type('玄关')
  // The words must land in the paragraph right behind the video's block, so the text can go on
  // there.
  await expect.poll(() => page.locator('.rich-html div + p').textContent()).toContain('玄关')
})

test('the Tab key leads out of a text to the next field, and deeper into its lists', async () => {
  const page = await gallery.show('Editor')
  const text = page.getByRole('textbox', { name: '内容' })
  const type = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key)
  }
  const shown = (tag: string) => page.locator('.rich-html').locator(tag).allInnerTexts()
  const isTitle = () => page.getByLabel('标题').evaluate((field) => field === document.activeElement)
  await text.getByText('为主').click()
  await type('Tab')
  await expect.poll(() => page.locator(':focus').innerText()).toBe('保 存')
  // Three steps back from the button reach the title, so the text doesn't hold the focus in this
  // direction either.
  await type('Shift+Tab', 'Shift+Tab', 'Shift+Tab')
  await expect.poll(isTitle).toBe(true)

  await text.getByText('为主').click()
  // Makes an empty paragraph at the end of the line, which then becomes the list.
  await type('End', 'Enter')
  await page.locator('[data-menu-key=bulletedList]:not(.disabled)').click()
  // The second item is still empty when Tab moves it one level down, so "2" is written in the
  // inner list. Shift+Tab later lifts it out, and no inner list is left.
  await type('1', 'Enter', 'Tab', '2')
  await expect.poll(() => shown('ul ul')).toEqual(['2'])
  await type('Shift+Tab')
  await expect.poll(() => shown('ul ul')).toEqual([])
})

test('documents are shown without what runs in them; one that cannot be read says so', async () => {
  const page = await gallery.show('FilePreviews')
  const open = (name: string) => page.locator('.attachment-card', { hasText: name }).getByLabel('预览').click()
  await open('施工说明.docx')
  const link = page.locator('.sheet a')
  await link.waitFor()
  // The link keeps its text but leads nowhere, and the page keeps its own title.
  expect(await link.getAttribute('href')).toBeNull()
  expect(await page.title()).toBe('组件展示')
  // It is drawn bit by bit, and the notes come last.
  await page.locator('.sheet article + ol', { hasText: '以现场实测尺寸为准。' }).waitFor()
  // The last of the 2000 paragraphs is there, so nothing was cut off at the end.
  expect(await page.locator('.sheet article p').last().textContent()).toBe('第 2000 天的施工记录')
  await page.keyboard.press('Escape')

  await open('报价清单.xlsx')
  await page.getByRole('cell', { name: '12,800.00' }).waitFor()
  expect(await page.locator('.sheet td img').count()).toBe(2)

  // A long sheet can be scrolled to its end at once; its dates stand on one line, numbers at the right.
  await page.getByRole('button', { name: '进场记录' }).click()
  await page.getByRole('cell', { name: '2026-01-01' }).waitFor()
  // Jumps to the end in one step, where the last row has to appear without scrolling through those
  // before it.
  await page.locator('.sheet').evaluate((sheet) => sheet.scrollTo(0, sheet.scrollHeight))
  // `exact` keeps a longer text that contains 5000 from matching.
  const last = page.getByRole('cell', { name: '5000', exact: true })
  await last.waitFor()
  // A row is as high as its highest cell: a date broken into two lines would make this one higher
  // too.
  expect((await last.boundingBox())!.height).toBeLessThan(35)
  expect(await last.evaluate((cell) => getComputedStyle(cell).textAlign)).toBe('right')
  await page.keyboard.press('Escape')

  await open('损坏的文件.docx')
  await page.getByText('文件无法打开').waitFor()
})

test('a poster is copied as a picture, twice as sharp as it is shown', async () => {
  const page = await gallery.show('Clipboard')
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await page.getByRole('button', { name: '复制图片' }).click()
  await page.getByText('复制成功').waitFor()
  const width = await page.evaluate(async () => {
    const [item] = await navigator.clipboard.read()
    return (await createImageBitmap(await item!.getType('image/png'))).width
  })
  // The picture is shown 300 wide and copied at twice that.
  expect(width).toBe(600)

  // A missing picture still leaves something to copy, and the message says what is lacking.
  // Without the code nothing is copied, and the message asks for another try.
  for (const [missing, told] of [
    ['缺少图片', '已复制，但有图片无法读取，未包含在内'],
    ['缺少二维码', '生成图片失败,请重试'],
  ] as const) {
    await page.getByText(missing).click()
    await page.getByRole('button', { name: '复制图片' }).click()
    await page.getByText(told).waitFor()
  }
})

test('filters lead from a category to those below it and to its tags; any level can be chosen where that is asked', async () => {
  const page = await gallery.show('Categories')
  const labels = () => page.locator('.filter-row > span').allTextContents()
  await expect.poll(labels).toEqual(['一级分类', '颜色', '风格'])
  await page.getByRole('button', { name: '沙发' }).click()
  // The choice adds a row for the level below it, between the first level and the tags.
  await expect.poll(labels).toEqual(['一级分类', '二级分类', '颜色', '风格'])

  await page.getByPlaceholder('请选择').nth(1).click()
  // The click chooses this category itself, and the menu closes instead of waiting for one below
  // it.
  await page.getByRole('menuitem', { name: '家具' }).click()
  await page.getByText('[ 1 ]').waitFor()
  await page.getByRole('menuitem', { name: '家具' }).waitFor({ state: 'hidden' })
})

test('contacts stay ticked while another group is shown', async () => {
  const page = await gallery.show('People')
  const picked = page.locator('.person-card h4')
  await page.locator('.contact-card', { hasText: '设计师3号' }).locator('strong').click()
  await page.getByRole('tab', { name: '云助理' }).click()
  // Waits for the other group's list before one of its names is clicked.
  await page.getByText('联系人（2）').waitFor()
  await page.getByText('云助理小映').first().click()
  // The pick from the first group is still there, ahead of the later one.
  expect(await picked.allTextContents()).toEqual(['设计师3号', '云助理小映'])
})

test('a number field keeps what is stored until somebody types, and takes nothing but numbers within its limits', async () => {
  const page = await gallery.show('Numbers')
  // The example prints its stored values as JSON. The difference between '1,280' and 1280 survives
  // there, and the checks rely on it.
  const bound = async (name: string) => JSON.parse(await page.locator('pre').innerText())[name]
  const type = async (label: string, text: string) => {
    const field = page.getByLabel(label, { exact: true })
    await field.fill('')
    // Goes in key by key, so the field can correct the text while it grows; leaving it then
    // applies the limits.
    await field.pressSequentially(text)
    await field.blur()
  }
  // Visiting a field is no change: '1,280' stays a text with its comma, and 0 stays although a
  // typed 0.5 is raised to 1.
  for (const label of ['旧价格', '建筑面积']) {
    await page.getByLabel(label).focus()
    await page.getByLabel(label).blur()
  }
  expect([await bound('stored'), await bound('area')]).toEqual(['1,280', 0])

  // The rows run in this order, and one leans on the row before it: "abc" leaves the 2 that "2.5"
  // gave. Further decimals are cut, not rounded, so "12.345" gives 12.34. A second point is
  // dropped, and "1.2.3" becomes 1.23. Limits are applied to numbers, 120000 becoming 9999, and an
  // empty quantity falls back to 1.
  const cases: [label: string, name: string, typed: string, value: unknown][] = [
    ['供应价', 'price', '12.345', '12.34'],
    ['供应价', 'price', '1.2.3元', '1.23'],
    ['供应价', 'price', '１２。50', '12.50'],
    ['供应价', 'price', '¥1,680元', '1680'],
    ['供应价', 'price', '.5', '0.5'],
    ['供应价', 'price', '100-200', '100'],
    ['供应价', 'price', '-5', ''],
    ['供应价', 'price', '', ''],
    ['建筑面积', 'area', '120㎡', 120],
    ['建筑面积', 'area', '89.5', 89.5],
    ['建筑面积', 'area', '0.5', 1],
    ['数量', 'quantity', '120000', 9999],
    ['数量', 'quantity', '2.5', 2],
    ['数量', 'quantity', 'abc', 2],
    ['数量', 'quantity', '', 1],
  ]
  for (const [label, name, typed, value] of cases) {
    await type(label, typed)
    // What was typed is compared along with the value, so a failure names its row.
    expect([typed, await bound(name)]).toEqual([typed, value])
  }

  // The choice stays while a usual number is typed on the way to another one.
  const own = page.getByLabel('自定义天数').first()
  await own.fill('30')
  expect(await own.inputValue()).toBe('30')
  await page.getByText('45天').first().click()
  // Choosing one of the usual numbers empties the field for an own one.
  expect([await own.inputValue(), await bound('supplyDay')]).toEqual(['', 45])
})

test('a choice finds what the words name, tells a failure, and keeps the names of what was chosen before', async () => {
  const page = await gallery.show('Choices')
  const [one, several] = [page.locator('.el-select').nth(0), page.locator('.el-select').nth(1)]
  const option = (name: string) => page.getByRole('option', { name, exact: true })
  // The chosen name is shown before the list has been opened.
  await one.getByText('原木日式4室2厅样板间 5').waitFor()
  await one.click()
  await one.getByRole('combobox').fill('失败')
  // This search makes the service fail. Its message stands in the list, with a button to try
  // again.
  await page.getByRole('status').filter({ hasText: '样板间服务正在维护' }).waitFor()
  await page.getByRole('button', { name: '重试' }).click()
  await option('新中式4室2厅样板间 2').click()
  await one.getByText('新中式4室2厅样板间 2').waitFor()
  // Options are looked for in the whole page, so the first list has to be gone before the second
  // opens.
  await page.getByRole('listbox').waitFor({ state: 'hidden' })

  await several.click()
  for (const [words, name] of [
    ['奶油', '奶油风5室2厅样板间 3'],
    ['意式', '意式轻奢3室2厅样板间 4'],
  ] as const) {
    await several.getByRole('combobox').fill(words)
    await page.getByRole('option', { name }).first().click()
  }
  // The second search has replaced the options, yet the tag of the first choice still shows its
  // name and not a bare number.
  expect(await several.locator('.el-tag').allInnerTexts()).toEqual(['奶油风5室2厅样板间 3', '意式轻奢3室2厅样板间 4'])
})

test('an estate comes into a form with its address, or not at all', async () => {
  const page = await gallery.show('Estates')
  const held = async () => JSON.parse(await page.locator('pre').innerText())
  async function choose(name: string) {
    await page.getByRole('combobox', { name: '楼盘' }).click()
    await page.getByRole('option', { name, exact: true }).click()
  }
  const before = await held()
  await choose('观澜府')
  await page.getByText('楼盘地址加载失败，请重新选择').waitFor()
  // The address couldn't be loaded, so nothing of the estate was taken over, its name included.
  expect(await held()).toEqual(before)
  await choose('云栖里')
  // Estate, name and address arrive together, and the house type, which belongs to an estate, is
  // empty.
  await expect.poll(held).toMatchObject({ houseId: 1, houseName: '云栖里', houseTypeId: '', geoName: '滨江大道100号' })
})
