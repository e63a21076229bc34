/*
 * Lists estates for the platform's administrators and settles those that wait for an audit,
 * whether new or approved with a pending change. Both decisions go through waiting, which checks
 * the role and the state, and both clear the pending change: passing merges it into the estate
 * first, refusing discards it.
 */
import * as v from 'valibot'
import { only } from '../../http/allowed'
import { found, refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { id } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import { latest, rowView } from './circle'

/** The platform looks at what business circles have entered. */
export default function auditing(world: World) {
  const { estates } = world
  function waiting(me: User, id: number) {
    only(me, 'SYSTEM_ADMIN')
    const estate = found(estates.get(id), '楼盘')
    // latest reports '1' for any estate with a pending change, though its stored status may be
    // '2'.
    return latest(estate).approveStatus === '1' ? estate : refuse('该楼盘已审核')
  }

  return [
    get('/api/front/houses/auditHouseList', (call) => {
      only(call.me, 'SYSTEM_ADMIN')
      const { keywords = '', provinceCode, cityCode, areaCode, approveStatus } = call.query
      // Dates are compared as text. The defaults leave the range open: the empty string sorts
      // before every day, and '9' after days of years that start with 1 or 2.
      const [from = '', to = '9'] = call.list('dateLimit')
      const rows = estates.where((estate) => {
        const shown = latest(estate)
        const day = shown.createTime.slice(0, 10)
        return (
          shown.approveStatus !== '4' &&
          (!approveStatus || shown.approveStatus === approveStatus) &&
          (mentions(keywords, shown.name) || String(shown.id) === keywords.trim()) &&
          (!provinceCode || String(shown.provinceCode) === provinceCode) &&
          (!cityCode || String(shown.cityCode) === cityCode) &&
          (!areaCode || String(shown.areaCode) === areaCode) &&
          from <= day &&
          day <= to
        )
      })
      return call.page(rows.toReversed(), (estate) => rowView(world, estate))
    }),
    get('/api/front/houses/passHouse', (call) => {
      const estate = waiting(call.me, call.id())
      // The order of the fields matters: the pending values are spread first, so that clearing the
      // change and setting the status win. For a new estate there is nothing to spread.
      estates.change(estate, { ...estate.change, change: undefined, approveStatus: '2', remark: undefined })
    }),
    // A change that is refused leaves an approved estate as it was, and what others have made there.
    post(
      '/api/front/houses/rejectHouse',
      v.object({ id, remark: v.pipe(v.string(), v.nonEmpty(), v.maxLength(80)) }),
      (call) => {
        const { id, remark } = call.body
        const estate = waiting(call.me, id)
        estates.change(estate, { remark, change: undefined, approveStatus: estate.change ? '2' : '3' })
      },
    ),
  ]
}
