// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { storage } from '@/core/storage'
import StoredPicture from './StoredPicture.vue'

const place = 'https://files.example'
const own = `${place}/own.png`
/**
 * What a picture of width 100 is expected to ask for first: a smaller copy, 200 wide.
 */
const small = '?x-oss-process=image/resize,w_200,m_lfit/quality,q_70'

// Each row lists the addresses that are tried in turn as one after another fails. One with a query
// of its own or from elsewhere has no small copy to try, so the default picture comes a step
// sooner.
test.each([
  ['a stored picture', `${place}/a.jpg`, [`${place}/a.jpg${small}`, `${place}/a.jpg`, own]],
  ['one that names its size', `${place}/a.jpg?size=9`, [`${place}/a.jpg?size=9`, own]],
  ['one from elsewhere', 'https://other.example/a.jpg', ['https://other.example/a.jpg', own]],
  ['none', '', [own]],
])('%s is shown as it can be had', async (_, src, addresses) => {
  // Set before mounting, since the first address is checked right after it.
  vi.stubGlobal('desktop', { endpoints: { production: { staticFileBase: `${place}/files`, attachments: place } } })
  storage.setRecord('default_img', [{ label: 'EMPTY_IMAGE', value: own }])
  const picture = mount(StoredPicture, { props: { src, width: 100 } })
  for (const address of addresses) {
    expect(picture.attributes('src')).toBe(address)
    // Waiting lets Vue write the next address before it is checked.
    await picture.trigger('error')
  }
  // Without an address the browser shows no broken sign either.
  expect(picture.attributes('src')).toBeUndefined()
})
