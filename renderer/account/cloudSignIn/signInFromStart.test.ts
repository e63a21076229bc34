// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { readStart } from './signInFromStart'

test.each([
  [' --extraData account:13800000001,pwd:secret,lxuUid:12', ['13800000001', 'secret', '12']],
  [' --extraData lxuUid:12,more:1,pwd:secret,account:a', ['a', 'secret', '12']],
  [' --extraData account:a,pwd:se:cret', ['a', 'se', '']],
  [' --extraData account,pwd', ['', '', '']],
  [undefined, ['', '', '']],
])('a start with %o is read as %o', (argument, [account, pwd, lxuUid]) => {
  expect(readStart(argument)).toEqual({ form: { account, pwd }, lxuUid })
})
