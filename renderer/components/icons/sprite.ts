/**
 * The icons stand in one hidden sprite, which is filled before the first screen draws. An icon is the file `symbols/NAME.svg`;
 * `<SvgIcon icon-class="NAME" />` shows it.
 */

const files = import.meta.glob<string>('./symbols/*.svg', { eager: true, query: '?raw', import: 'default' })

interface IconRecord {
  id: string
  use: string
  viewBox: string
  /** The symbol's markup. */
  content: string
}

const sprite = document.createElementNS('http://www.w3.org/2000/svg', 'svg')
sprite.setAttribute('aria-hidden', 'true')
// Not `display: none`, which would leave out the pictures that some icons embed.
sprite.setAttribute('style', 'position: absolute; width: 0; height: 0')
document.body.prepend(sprite)

function toRecord(name: string, svg: string): IconRecord {
  const id = `icon-${name}`
  const viewBox = /viewBox="([^"]+)"/.exec(svg)?.[1] ?? ''
  const content = svg
    // All icons share one document, so what a file names inside gets the icon's own prefix.
    .replace(/ id="|url\(#|href="#/g, `$&${id}_`)
    .replace(/<svg xmlns="[^"]+"/, `<symbol id="${id}"`)
    .replace('</svg>', '</symbol>')
  return { id, use: `${id}-usage`, viewBox, content }
}

/** Puts an icon into the sprite, once. */
function load({ id, content }: IconRecord) {
  if (!document.getElementById(id)) sprite.insertAdjacentHTML('beforeend', content)
  return document.getElementById(id)
}

const modules = new Map(
  Object.entries(files).map(([path, svg]) => {
    const key = path.replace('/symbols', '')
    return [key, toRecord(key.slice('./'.length, -'.svg'.length), svg)]
  }),
)

/** All icons by their file keys; called with a key, it loads that icon. */
export const svgIconContext = Object.assign((key: string) => load(svgIconContext.resolve(key)), {
  keys: () => [...modules.keys()].sort(),
  resolve(key: string) {
    const icon = modules.get(key)
    if (!icon) throw new Error(`There is no icon ${key}`)
    return icon
  },
})
