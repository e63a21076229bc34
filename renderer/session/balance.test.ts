// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { bus } from '@/core/bus'
import { toast } from '@/core/prompts'
import { storage } from '@/core/storage'
import { getBalance } from '@/services/rechargeApi'
import { useAccount } from './account'
import { missingFor, readBalance } from './balance'

vi.mock('@/core/prompts')
vi.mock('@/services/rechargeApi')
const asked = vi.mocked(getBalance)
const held = (nowMoney: number) => ({ code: 200, data: { nowMoney } })

// The store is new for each test, but owner, answered and asked in balance.ts are module variables
// and carry over.
beforeEach(() => {
  setActivePinia(createPinia())
  storage.setText('lxuUid', '1')
})

test('a balance is the one of the role that is chosen, and stays when it can not be read anew', async () => {
  asked.mockResolvedValueOnce(held(10.5)).mockRejectedValueOnce(new Error('no answer'))
  await readBalance()
  // 10.6 - 10.5 falls just short of 0.1 in floating point; rounded to 10 cents it is exactly 0.1.
  expect([useAccount().balance, missingFor(10.6), missingFor(10.5)]).toEqual([10.5, 0.1, 0])
  // The user is still the owner, so readBalance doesn't clear the balance first and the failed
  // read leaves 10.5.
  await readBalance()
  expect(useAccount().balance).toBe(10.5)
  expect(toast).toHaveBeenCalledExactlyOnceWith('error', '获取余额失败')

  let late!: (answer: ReturnType<typeof held>) => void
  asked.mockReturnValueOnce(new Promise((resolve) => (late = resolve)))
  const first = readBalance()
  storage.setText('lxuUid', '2')
  asked.mockRejectedValueOnce(new Error('no answer'))
  await readBalance()
  // The 7 belongs to user 1 while owner is already 2, so it is dropped. The second read had set
  // the balance to null and then failed, which leaves it unknown.
  late(held(7))
  await first
  expect([useAccount().balance, missingFor(5)]).toEqual([null, undefined])
})

test('a balance that was asked for while nobody was signed in is known to who signs in again', async () => {
  storage.remove('lxuUid')
  asked.mockRejectedValueOnce(new Error('no sign-in'))
  await readBalance()
  expect(missingFor(5)).toBeUndefined()
  storage.setText('lxuUid', '1')
  asked.mockResolvedValueOnce(held(10))
  // The read that this starts isn't awaited here. A price of 5 against 10 then gives -5.
  bus.emit('signedInAgain')
  await vi.waitFor(() => expect(missingFor(5)).toBe(-5))
})
