// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { describe, expect, test } from 'vitest'
import { findKitIcon } from './kitIcons'
import { svgIconContext } from './sprite'
import SvgIcon from './SvgIcon.vue'

describe('the sprite', () => {
  test('holds every icon once, each with names of its own', () => {
    const keys = svgIconContext.keys()
    // A fixed count, to be raised or lowered along with the files in `symbols`.
    expect(keys).toHaveLength(46)
    expect(keys.slice(0, 2)).toEqual(['./Home-address.svg', './Home-custom.svg'])

    // Every key is loaded twice; a second copy of a symbol would make the list below longer than
    // `keys`.
    for (const key of [...keys, ...keys]) svgIconContext(key)
    const symbols = [...document.querySelectorAll('symbol')]
    // "./Home-address.svg" loses two characters in front and four at the end, which gives
    // "icon-Home-address".
    expect(symbols.map(({ id }) => id)).toEqual(keys.map((key) => `icon-${key.slice(2, -4)}`))

    // Ids inside the icons share one document, so two files that use the same id would clash
    // without the prefix.
    const ids = [...document.querySelectorAll('[id]')].map(({ id }) => id)
    expect(new Set(ids).size).toBe(ids.length)
    const logo = document.getElementById('icon-logo')!
    expect(logo.getAttribute('viewBox')).toBe('0 0 93 40')
    // The reference must have been given the same prefix as the pattern's id, or the logo would
    // lose its fill.
    expect(logo.querySelector('rect')!.getAttribute('fill')).toBe(`url(#${logo.querySelector('pattern')!.id})`)
  })

  test('is drawn from by name', () => {
    const icon = mount(SvgIcon, { props: { iconClass: 'close', className: 'big' } })
    expect(icon.classes()).toEqual(['svg-icon', 'big'])
    expect(icon.get('use').attributes('xlink:href')).toBe('#icon-close')
  })
})

// The rows cover each way to a name: "s-home" finds a filled icon, "s-tools" falls back to the
// plain one, and "picture-outline-round" comes from the table of renamed icons.
test.each([
  ['s-tools', 'Tools'],
  ['s-home', 'HomeFilled'],
  ['user', 'User'],
  ['user-solid', 'UserFilled'],
  ['warning-outline', 'Warning'],
  ['picture-outline-round', 'PictureRounded'],
  ['shopping-cart-1', 'ShoppingCart'],
  ['no-such-icon', undefined],
])('the menu icon "%s" is the kit icon %s', async (name, expected) => {
  expect((await findKitIcon(name))?.name).toBe(expected)
})
