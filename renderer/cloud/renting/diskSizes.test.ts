import { expect, test } from 'vitest'
import { sizesFor } from './diskSizes'

const later = '2999-01-01 00:00:00'
const sizes = [50, 100, 200]

test.each([
  ['no disk', '', '', 50, sizes],
  ['the smallest', '50G', later, 100, sizes],
  ['one between', '100G', later, 200, [100, 200]],
  ['one that lasts for ever', '100G', '', 200, [100, 200]],
  ['one that has expired', '100G', '2020-01-01 00:00:00', 100, [100, 200]],
  ['the largest', '200G', later, 200, [200]],
  ['one of a size that is no longer sold', '80G', later, 100, [100, 200]],
  ['one larger than all', '500G', later, '', []],
])('who has %s is offered none that is smaller', (_, diskSize, diskValidityPeriod, proposed, offered) => {
  expect(sizesFor({ diskSize, diskValidityPeriod }, sizes)).toEqual({ offered, proposed })
})
