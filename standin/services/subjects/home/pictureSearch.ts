import { existsSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import * as v from 'valibot'
import type { PictureMatch } from '#contract/records/goods'
import { placeOf } from '../../files/names'
import { here } from '../../http/addresses'
import { refuse } from '../../http/answers'
import { open, post } from '../../http/routes'
import { id, text } from '../../http/shapes'
import type { World } from '../../world'
import type { Material } from '../publishing/records'

type Colour = [red: number, green: number, blue: number]

const distance = (one: Colour, other: Colour) =>
  one.reduce((sum, value, index) => sum + (value - (other[index] ?? 0)) ** 2, 0)

/** What most of a picture is painted in, but for a light ground. */
async function mainColour(bytes: Buffer): Promise<Colour> {
  // Only whoever searches so should wait for it.
  const { default: UPNG } = await import('upng-js')
  const pixels = new Uint8Array(UPNG.toRGBA8(UPNG.decode(bytes))[0] ?? new ArrayBuffer(0))
  const shades = new Map<number, { count: number; sum: Colour }>()
  // A few thousand of them tell as much as all.
  const step = 4 * Math.max(1, Math.floor(pixels.length / 4 / 5000))
  for (let at = 0; at < pixels.length; at += step) {
    const [red = 0, green = 0, blue = 0, opacity = 0] = pixels.subarray(at, at + 4)
    if (opacity < 128 || Math.min(red, green, blue) > 190) continue
    const key = ((red >> 5) << 6) | ((green >> 5) << 3) | (blue >> 5)
    const shade = shades.get(key) ?? { count: 0, sum: [0, 0, 0] }
    shade.sum = [shade.sum[0] + red, shade.sum[1] + green, shade.sum[2] + blue]
    shade.count++
    shades.set(key, shade)
  }
  const most = [...shades.values()].sort((a, b) => b.count - a.count)[0]
  return most ? (most.sum.map((sum) => sum / most.count) as Colour) : [240, 238, 232]
}

/** The colour of a drawn picture stands in its address. */
function colourOf({ pictures }: Material): Colour | undefined {
  const [, hex] = /-([\da-f]{6})-/.exec(pictures[0] ?? '') ?? []
  return hex ? (hex.match(/../g)?.map((part) => Number.parseInt(part, 16)) as Colour) : undefined
}

/** Goods that look like an uploaded picture: as far as that can be told here, those of its colour. */
export default function pictureSearch({ materials, files }: World) {
  const wanted = v.looseObject({
    filePath: text,
    pageSize: id,
    /** Of the page, from 0. */
    index: id,
    isMat: v.pipe(v.unknown(), v.transform(String)),
  })
  return open(
    post('/picsearch/searchByPath', wanted, async ({ body: { filePath, pageSize, index, isMat } }) => {
      const place = placeOf(files, decodeURI(filePath.replace(`${here}/files/`, '')))
      if (!existsSync(place)) refuse('图片不存在，请重新上传')
      const colour = await mainColour(await readFile(place))
      const near = materials
        .where(
          ({ status, publicLibrary, model }) =>
            status === 'passed' && publicLibrary === 1 && (model.class === 'mat') === (isMat === 'true'),
        )
        .flatMap((goods) => {
          const own = colourOf(goods)
          return own ? [{ goods, far: distance(colour, own) }] : []
        })
        .sort((a, b) => a.far - b.far)
        .slice(0, 300)
      return {
        results: near.slice(index * pageSize, (index + 1) * pageSize).map(({ goods }): PictureMatch => {
          const { pictures, goodsId, goodsName, model, mqClassificationId } = goods
          return {
            picUrl: pictures[0] ?? '',
            spuId: String(goodsId),
            goodsId: String(goodsId),
            goodsName,
            dmInfo: JSON.stringify(model),
            mqClassificationId,
          }
        }),
      }
    }),
  )
}
