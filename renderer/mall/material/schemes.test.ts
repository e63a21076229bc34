// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { openDialog } from '@/components/dialogs/openDialog'
import { toast } from '@/core/prompts'
import { useCurrentProject } from '@/session/currentProject'
import { addReference } from './schemes'
import type { Material } from './useMaterial'

vi.mock('@/components/dialogs/openDialog')
vi.mock('@/core/prompts')

test('a scheme to refer to needs a current project before anything is asked', async () => {
  setActivePinia(createPinia())
  useCurrentProject().setDproInfo(null)
  const add = vi.fn()
  await addReference({} as Material, add)
  expect(toast).toHaveBeenCalledWith('warning', '请先选择项目')
  expect(openDialog).not.toHaveBeenCalled()
  expect(add).not.toHaveBeenCalled()
})
