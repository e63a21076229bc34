/*
 * Fills a world with 2240 show flats and what hangs on them, then hands over to the news. Each
 * flat takes its home, house type and form fields from seedHome by its index and gets an owner, a
 * state and a time. After that come the likes of designers and clients, and a review for flats
 * that have got that far. Users have to be there already: without a designer nothing is added, not
 * even news.
 */
import { areaOf } from '#contract/estates'
import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { sharedAssistants } from '../account/roles'
import { blankProject } from '../projects/projectForm'
import { seedHome, styles } from '../projects/seedHomes'
import { seedNews } from './news'
import { flatStates } from './records'

export const after = ['account', 'estates', 'platform']

/** Show flats on their way to publication. */
export function seed(world: World) {
  const { showFlats, reviews, users, bonds } = world
  const [first, ...others] = users.where(({ role }) => role === 'DESIGNER')
  if (!first) return
  const clients = users.where(({ role }) => role === 'USERS').map(({ id }) => id)
  const collectors = [first.id, ...clients]
  const { draft, designing, underReview, published, rejected } = flatStates
  for (let index = 0; index < 2240; index++) {
    // After some of each state, a market of the size that users know.
    const onMarket = index >= 240
    const { home, type, fields } = seedHome(world, index)
    // A third of the first 240 go to the first designer, all other flats round the other
    // designers: with three of them, index 4 goes to others[1]. With no others the remainder is
    // NaN, and the first designer steps in.
    const owner = !onMarket && index % 3 === 0 ? first : (others[index % others.length] ?? first)
    const states = [published, designing, published, underReview, draft, rejected, designing]
    const status = onMarket ? published : (states[index % 7] ?? draft)
    const time = daysAgo(Math.max(1, 300 - index))
    const flat = showFlats.add({
      ...blankProject,
      ...fields,
      name: `${home?.name}${type?.name}${styles[(index + 3) % 7]}样板间`,
      coverImageUrl: drawn(`rooms/${index + 200}`),
      status,
      area: areaOf(type) || 100,
      style: styles[(index + 3) % 7] ?? '',
      houseId: home?.id,
      houseTypeId: type?.id,
      houseTypeName: type?.name,
      decorationStandard: home?.decorationStandard,
      description: '以自然材质与柔和光线，呈现可直接入住的家。',
      ownerId: owner.id,
      assistIds: index % 4 === 1 && owner !== first ? [first.id, ...sharedAssistants] : sharedAssistants,
      createTime: time,
      updateTime: time,
      code: '',
    })
    showFlats.change(flat, { code: `YB-${flat.id}` })
    // Designers and their clients collect what they like.
    if (status === published && !onMarket && index % 4 === 0)
      for (const userId of collectors) bonds.add({ userId, kind: 'collect', of: 'room', target: flat.id })
    // The states are compared as numbers, so this skips drafts and designs only while they stay
    // below underReview.
    if (status < underReview) continue
    // Only a finished review has an audit time: outcome 0 is falsy and leaves it undefined.
    const outcome = ({ [underReview]: 0, [published]: 2, [rejected]: 1 } as const)[status as 2 | 3 | 4]
    reviews.add({ modeRoomId: flat.id, status: outcome, createTime: time, auditTime: outcome ? time : undefined })
  }
  seedNews(world)
}
