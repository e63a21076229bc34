import { expect, test, vi } from 'vitest'
import { toast } from '@/core/prompts'
import { getEnableDictItems } from '@/services/dictApi'
import { readSetting } from './useDictionary'

vi.mock('@/core/prompts', () => ({ toast: vi.fn() }))
vi.mock('@/services/dictApi', () => ({ getEnableDictItems: vi.fn(), getDictItems: vi.fn() }))

test('a setting that nobody has made is told, and found once it is made', async () => {
  const product = () => readSetting('HX_SERVICE_PERMISSIONS', 'HJ_SERVICE_PRODUCT_ID', '请先配置默认服务商品')
  const say = (...data: { label: string; value: string }[]) =>
    vi.mocked(getEnableDictItems).mockResolvedValueOnce({ code: 200, data })

  say({ label: 'SERVICE_ADDRESS', value: '12' })
  expect(await product()).toBe('')
  expect(toast).toHaveBeenCalledExactlyOnceWith('error', '请先配置默认服务商品')
  say({ label: 'HJ_SERVICE_PRODUCT_ID', value: '7' })
  expect(await product()).toBe('7')
  vi.mocked(getEnableDictItems).mockRejectedValueOnce(new Error('offline'))
  await expect(product()).rejects.toThrow('offline')
  expect(toast).toHaveBeenCalledOnce()
})
