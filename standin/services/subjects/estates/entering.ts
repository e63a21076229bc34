/*
 * Takes in estates as forms and lists them for those who manage them. A form is checked, its name
 * compared with others of the circle, and then entered turns it into stored values with ids for
 * house types and companies. Where they go depends on the state: drafts are overwritten, while an
 * approved estate keeps its values and gets the new ones as a pending change.
 */
import * as v from 'valibot'
import type { OrgType } from '#contract/records/organisation'
import { allowed, only } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { filled, id, maybe, none, number, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import { mentions } from '../../words'
import { circleOf, detailView, latest, manages, rowView } from './circle'
import type { Entered, Estate } from './records'

const words = v.optional(
  v.pipe(
    maybe(text),
    v.transform((value) => value ?? ''),
  ),
  '',
)
const short = (length: number) => v.pipe(words, v.maxLength(length))

const houseType = v.object({
  id: none(id),
  name: v.pipe(filled, v.maxLength(15)),
  area: v.pipe(
    filled,
    v.transform((area) => (Number.isFinite(Number(area)) ? Number(area) : area)),
  ),
  housePlanUrl: words,
  direction: words,
  buliding: words,
  sort: none(number),
})

const form = v.object({
  name: v.pipe(filled, v.maxLength(60)),
  coverImageUrl: filled,
  atlasImageUrl: words,
  provinceCode: id,
  cityCode: id,
  areaCode: id,
  address: filled,
  spec: short(200),
  houseTypesList: v.pipe(v.array(houseType), v.minLength(1)),
  developerId: none(id),
  developerName: words,
  propertyCompanyId: none(id),
  propertyCompanyName: words,
  decorationStandard: words,
  baseInfo: v.pipe(
    words,
    v.check((json) => !json || json.startsWith('{')),
  ),
  deliveryDate: words,
  deliveryDynamics: short(500),
  callingCardUrl: words,
  cardDetailUrl: words,
  customerServiceUid: id,
  approveStatus: v.pipe(number, v.picklist([1, 4])),
})

/**
 * A month is sent as its first moment wherever the page is: from 14 hours before that moment in Greenwich to 12 hours
 * after it. A date stays as it is.
 */
export function dayOf(sent: string) {
  if (!sent.includes('T')) return sent
  // The 14 hours move both extremes into the right month: May 31 at 10:00 becomes June 1 at 00:00,
  // and June 1 at 12:00 becomes June 2 at 02:00. The day is then set to 01.
  const month = new Date(new Date(sent).getTime() + 14 * 3_600_000).toISOString().slice(0, 7)
  return `${month}-01`
}

/** Estates as their business circle enters them. */
export default function entering(world: World) {
  const { estates, users, orgs, typeNumbers } = world
  const what = '楼盘'

  // Names are unique within a circle. A pending change claims its new name while the estate still
  // holds the old one; own leaves out the estate being edited.
  function refuseTaken(name: string, districtId?: number, own?: number) {
    const isTaken = estates.find(
      (estate) =>
        estate.districtId === districtId &&
        estate.id !== own &&
        estate.approveStatus !== '3' &&
        [estate.name, estate.change?.name].includes(name),
    )
    if (isTaken) refuse('楼盘名称已存在')
  }

  const companyOf = (kind: OrgType, typed: string) => orgs.find(({ type, name }) => type === kind && name === typed)?.id

  /** House types that the estate has keep their ids; whatever else is sent is new. */
  function entered(body: v.InferOutput<typeof form>, known?: Estate): Entered {
    const { approveStatus: _, houseTypesList, deliveryDate, ...fields } = body
    // Comes before the house types, so that a refused form uses up no type numbers.
    if (!users.get(fields.customerServiceUid)) refuse('客服不存在')
    // Ids from a pending change count as stored too, as the detail view shows them to the page.
    const stored = [...(known?.houseTypes ?? []), ...(known?.change?.houseTypes ?? [])]
    const houseTypes = houseTypesList.map((type) => {
      // An id that the estate doesn't know is replaced, so a page can neither choose one nor take
      // over another estate's type.
      const isStored = stored.some(({ id }) => id === type.id)
      return { ...type, id: isStored ? type.id! : typeNumbers.add({ housesId: known?.id }).id }
    })
    return {
      ...fields,
      // Typed by its name, a company of the platform is that company.
      developerId: companyOf('REALESTATEDEVELOPERS', fields.developerName),
      propertyCompanyId: companyOf('PROPERTYCOMPANY', fields.propertyCompanyName),
      deliveryDate: dayOf(deliveryDate),
      houseTypes,
    }
  }
  const stateOf = ({ approveStatus }: v.InferOutput<typeof form>) => (approveStatus === 1 ? '1' : '4')

  return [
    get('/api/front/houses/houseList', (call) => {
      const { approveStatus, keywords = '' } = call.query
      const words = keywords.trim()
      const rows = estates.where((estate) => {
        const shown = latest(estate)
        // Asked by a name, it tells which names are taken: refused estates have given theirs back.
        const fits = !words || (shown.approveStatus !== '3' && mentions(words, shown.name))
        return manages(world, call.me)(estate) && fits && (!approveStatus || shown.approveStatus === approveStatus)
      })
      // An exact match comes first, even if many names contain the words. The sort is stable, so
      // the others keep the reversed order.
      const first = ({ name }: Estate) => (name === words ? 0 : 1)
      return call.page(
        rows.toReversed().sort((one, other) => first(latest(one)) - first(latest(other))),
        (estate) => rowView(world, estate),
      )
    }),
    get('/api/front/houses/queryHouseDetail', (call) =>
      detailView(world, allowed(estates.get(call.id()), { what, by: manages(world, call.me) })),
    ),
    post('/api/front/houses/saveHouse', form, ({ me, body }) => {
      only(me, 'BUSS_DISTRICT_ADMINS', 'SYSTEM_ADMIN')
      const districtId = circleOf(world, me)
      refuseTaken(body.name, districtId)
      // Spread after the entered values, so these can't replace the circle, the creator or the
      // state.
      const made = { districtId, createById: me.id, createTime: timeText(), approveStatus: stateOf(body) } as const
      estates.add({ ...entered(body), ...made, orgIds: [] })
    }),
    post('/api/front/houses/editHouse', v.object({ ...form.entries, id }), ({ me, body: { id, ...body } }) => {
      const estate = allowed(estates.get(id), { what, by: manages(world, me) })
      const { approveStatus } = latest(estate)
      // Drafts can be saved or submitted, approved estates only submitted. One that waits is
      // locked, also when it is an approved estate with a change, so a second edit can't replace
      // what is being audited.
      if (approveStatus !== '4' && !(approveStatus === '2' && body.approveStatus === 1))
        refuse('该楼盘当前状态不能进行此操作')
      refuseTaken(body.name, estate.districtId, id)
      const values = entered(body, estate)
      // An approved estate stays what it is until somebody has looked at its change.
      estates.change(estate, approveStatus === '2' ? { change: values } : { ...values, approveStatus: stateOf(body) })
    }),
  ]
}
