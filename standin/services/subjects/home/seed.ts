import { drawn } from '../../http/addresses'
import type { World } from '../../world'

export const after = ['account', 'community']

export function seed({ banners, users, tags, bonds }: World) {
  for (let sort = 0; sort < 4; sort++) {
    const imageLink = [
      '/chat/library?from=banner',
      '/chat/goodDesign?from=banner',
      '/chat/featuredBrands?from=banner',
      '/chat/help?cid=1500',
    ][sort]
    banners.add({ scene: 'HOME_PAGE', sort, coverImageUrl: drawn(`banners/${sort}`), imageLink: imageLink ?? '' })
  }
  const leaves = tags.where(({ parentId }) => Boolean(parentId))
  for (const user of users.all().slice(0, 8)) {
    for (const tag of leaves.slice(0, 4)) bonds.add({ userId: user.id, kind: 'channel', of: 'tag', target: tag.id })
  }
}
