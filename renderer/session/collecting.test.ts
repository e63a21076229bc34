/*
 * Checks that isCollected withholds an answer when useCollect has changed the same item since the
 * question; both share one map of change times, kept by id.
 */
import { expect, test, vi } from 'vitest'
import { collectionAdd, isCollection } from '@/services/buyerMallApi'
import { isCollected, useCollect } from './collecting'

vi.mock('@/core/prompts')
vi.mock('@/services/buyerMallApi')

test('what was asked before something was collected says nothing about it any more', async () => {
  vi.mocked(collectionAdd).mockResolvedValue({ code: 200 })
  let answer = () => {}
  vi.mocked(isCollection).mockImplementation(
    () => new Promise((done) => (answer = () => done({ code: 200, success: true, result: false }))),
  )
  const ask = async (id: number, meanwhile?: () => unknown) => {
    // The mock sets answer before isCollected first waits, so it can be released below.
    const asked = isCollected(id)
    await meanwhile?.()
    answer()
    return asked
  }
  const collect = useCollect('goods')
  expect(await ask(5, () => collect(5))).toBeUndefined()
  expect(await ask(5, () => collect(6))).toBe(false)
  // The change to 5 now lies before the question, so the answer counts.
  expect(await ask(5)).toBe(false)
})
