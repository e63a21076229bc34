import { existsSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import * as v from 'valibot'
import type { PictureMatch } from '#contract/records/goods'
import { placeOf } from '../../files/names'
import { here } from '../../http/addresses'
import { refuse } from '../../http/answers'
import { open, post } from '../../http/routes'
import { id, text } from '../../http/shapes'
import { goods } from '../../pictures/goods'
import { lookOf, type Points, shareOf, standingOut, unlike } from '../../pictures/look'
import { colourOf, sketch } from '../../pictures/sketch'
import type { World } from '../../world'
import type { Material } from '../publishing/records'
import { recognised, remembered } from './recognised'

/** What goods are drawn as, and in which colour, stands in the address of their picture. */
const drawingOf = ({ pictures }: Material) => /goods\/(\w+-[\da-f]+)-/.exec(pictures[0] ?? '')?.[1]

/** Dark goods show other lines than pale ones. */
const looksOfGoods = remembered((drawing) =>
  ['34485f', 'd9cbb4'].map((colour) => {
    const picture = sketch(goods(`${drawing}-${colour}-0`))
    return lookOf(picture, standingOut(picture))
  }),
)

/** Tells how far drawings are from what a picture shows: first in their lines, of materials rather in their colour. */
function farFrom(picture: Points, isMaterial: boolean) {
  const framed = lookOf(picture)
  const own = lookOf(picture, standingOut(picture))
  const inLines = remembered((drawing) =>
    Math.min(...looksOfGoods(drawing).flatMap((look) => [unlike(framed, look), unlike(own, look)])),
  )
  // Plants are of several colours, and none stands in their address.
  const inColour = remembered((colour) => 1 - (colour === '0' ? 0.5 : shareOf(colourOf(colour), own)))
  return remembered((drawing) => {
    const [shape = '', colour = ''] = drawing.split('-')
    return inLines(shape) + inColour(colour) * (isMaterial ? 1 : 0.1)
  })
}

async function read(file: string): Promise<Points> {
  // Only whoever searches so should wait for it.
  const { default: UPNG } = await import('upng-js')
  const picture = UPNG.decode(await readFile(file))
  return { width: picture.width, height: picture.height, data: new Uint8Array(UPNG.toRGBA8(picture)[0] ?? []) }
}

/** Goods that look like an uploaded picture. */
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
      const isMaterial = isMat === 'true'
      const picture = await read(place)
      const onSale = materials.where(
        ({ status, publicLibrary, model }) =>
          status === 'passed' && publicLibrary === 1 && (model.class === 'mat') === isMaterial,
      )
      const far = farFrom(picture, isMaterial)
      const near = onSale
        .flatMap((goods) => {
          const drawing = drawingOf(goods)
          return drawing ? [{ goods, far: far(drawing) }] : []
        })
        .sort((a, b) => a.far - b.far)
        .map(({ goods }) => goods)
      // The very picture comes before what only looks like it.
      const found = [...new Set([...recognised(picture, onSale), ...near])].slice(0, 300)
      return {
        results: found.slice(index * pageSize, (index + 1) * pageSize).map((goods): PictureMatch => {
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
