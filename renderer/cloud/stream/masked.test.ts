/*
 * Checks that secrets are masked by the names of their keys at more than one depth, while start
 * parameters lose only their password and stay legible otherwise.
 */
import { expect, test } from 'vitest'
import { masked } from './masked'

test('neither keys nor passwords can be read in what is shown of a stream', () => {
  const start = 'account:138,pwd:secret,lxuUid:4001'
  const shown = masked({
    YUN_COMPUTER_ACCESSKEY: 'secret',
    startAppParams: start,
    options: {
      userinfo: { utoken: 'secret' },
      c_token: 'secret',
      appChannel: 'lxu',
      extraData: { stringExtra: { StartAppParams: start } },
    },
  })
  expect(shown).not.toContain('secret')
  expect(shown).toContain('"appChannel":"lxu"')
  expect(shown).toContain('account:138,pwd:******,lxuUid:4001')
})
