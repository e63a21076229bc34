import { existsSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import * as v from 'valibot'
import type { PictureMatch } from '#contract/records/goods'
import { placeOf } from '../../files/names'
import { here } from '../../http/addresses'
import { refuse } from '../../http/answers'
import { open, post } from '../../http/routes'
import { id, text } from '../../http/shapes'
import { goodsSilhouettes } from '../../pictures/goodsSilhouettes'
import { type Colour, distance, paintedParts } from '../../pictures/paintedParts'
import { unlike } from '../../pictures/silhouette'
import type { World } from '../../world'
import type { Material } from '../publishing/records'

/** What goods are drawn as, and in which colour, stands in the address of their picture. */
function drawingOf({ pictures }: Material) {
  const [, drawing, hex] = /goods\/(\w+)-([\da-f]{6})-/.exec(pictures[0] ?? '') ?? []
  if (!drawing || !hex) return undefined
  return { drawing, colour: (hex.match(/../g) ?? []).map((part) => Number.parseInt(part, 16)) as Colour }
}

/** Tells how far goods are from what a picture shows: in their shape, then in their colour. Materials have no shape. */
function farFrom(parts: Awaited<ReturnType<typeof paintedParts>>) {
  const shapes = new Map<string, number[]>()
  function shapesApart(drawing: string) {
    const known = shapes.get(drawing)
    if (known) return known
    const own = goodsSilhouettes(drawing)
    const apart = parts.map((part) => Math.min(1, ...own.map((silhouette) => unlike(part, silhouette))))
    shapes.set(drawing, apart)
    return apart
  }
  // Something pale is rather the wall behind what is meant.
  const doubts = parts.map(({ colour }, rank) => rank / 50 + (Math.min(...colour) > 190 ? 0.15 : 0))
  return ({ drawing, colour }: NonNullable<ReturnType<typeof drawingOf>>) => {
    const apart = shapesApart(drawing)
    return Math.min(
      ...parts.map((part, rank) => (apart[rank] ?? 1) + distance(part.colour, colour) / 400 + (doubts[rank] ?? 0)),
    )
  }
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
      const far = farFrom(await paintedParts(await readFile(place)))
      const near = materials
        .where(
          ({ status, publicLibrary, model }) =>
            status === 'passed' && publicLibrary === 1 && (model.class === 'mat') === (isMat === 'true'),
        )
        .flatMap((goods) => {
          const own = drawingOf(goods)
          return own ? [{ goods, far: far(own) }] : []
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
