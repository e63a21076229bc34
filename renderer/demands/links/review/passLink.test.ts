// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import type { ShareRecord } from '#contract/records/share'
import { updateShareStatus } from '@/services/localDemandApi'
import { getShareRecord } from '@/services/projectApi'
import { passLink } from './passLink'

vi.mock('@/services/localDemandApi')
vi.mock('@/services/projectApi')

const sofa = { storeName: '沙发', attrValue: [{ id: 1, price: 900 }] }
const linkOf = (storeProductResponse: object) =>
  ({ id: 7, businessRelResponseList: [{ quantity: 1, quoteTypeStatus: 2, storeProductResponse }] }) as ShareRecord

test.each([
  ['what its reviewer has seen', sofa, sofa, true],
  ['another price', sofa, { ...sofa, attrValue: [{ id: 1, price: 700 }] }, false],
  ['a product that is gone', {}, {}, false],
])('a review of a link that offers %s lets it pass or not', async (_, seen, now, passed) => {
  vi.mocked(updateShareStatus).mockReset()
  vi.mocked(getShareRecord).mockResolvedValue({ code: 200, data: linkOf(now) })
  await passLink(linkOf(seen))
  expect(vi.mocked(updateShareStatus).mock.calls).toEqual(passed ? [[7]] : [])
})
