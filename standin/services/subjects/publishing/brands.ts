import { get } from '../../http/routes'
import type { World } from '../../world'

/** Brands as everybody finds them. */
export default ({ brands }: World) => [
  get('/api/front/datahome/recommendBrandList', (call) => {
    const { recommend, keywords = '', status } = call.query
    const rows = brands.where(
      (brand) =>
        (recommend !== 'true' || brand.recommend) &&
        (!status || brand.status === Number(status)) &&
        brand.brandName.includes(keywords),
    )
    return call.page(rows)
  }),
]
