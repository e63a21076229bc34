/*
 * Tests `showFolder` on real temporary folders. The shell calls are replaced and the platform is
 * faked, so both of its branches run on any machine without opening anything.
 */
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { dialog, shell } from 'electron'
import { expect, onTestFinished, test, vi } from 'vitest'
import { showFolder } from './showFolder'

test.each(['darwin', 'linux', 'win32'] as const)('a folder is shown and no program started on %s', async (platform) => {
  const folder = await mkdtemp(join(tmpdir(), 'shown-'))
  const opened = vi.spyOn(shell, 'openPath').mockResolvedValue('')
  const shown = vi.spyOn(shell, 'showItemInFolder').mockReturnValue()
  vi.spyOn(process, 'platform', 'get').mockReturnValue(platform)
  onTestFinished(async () => {
    vi.restoreAllMocks()
    await rm(folder, { recursive: true })
  })
  await mkdir(join(folder, 'Client.app/Contents'), { recursive: true })
  // Has to be passed over on macOS, where `Contents` is the entry expected below.
  await writeFile(join(folder, 'Client.app/.hidden'), '')
  await writeFile(join(folder, 'vstart.exe'), '')

  // This is a file that exists, so it must lead to no shell call at all.
  await showFolder(join(folder, 'vstart.exe'))
  await showFolder(join(folder, 'Client.app'))
  const onMac = platform === 'darwin'
  expect(opened.mock.calls).toEqual(onMac ? [] : [[join(folder, 'Client.app')]])
  expect(shown.mock.calls).toEqual(onMac ? [[join(folder, 'Client.app/Contents')]] : [])
})

test('a folder that has gone is told', async () => {
  const box = vi.spyOn(dialog, 'showMessageBox')
  await showFolder('/no/such/folder')
  // A single argument means that the box was shown without a window to belong to.
  expect(box.mock.calls).toMatchObject([[{ message: '找不到文件夹“/no/such/folder”' }]])
})
