/*
 * Serves tag groups by the tagId of the query; a missing or unknown number gives an empty page,
 * because the undefined lookup is filtered out first.
 */
import type { Tag } from '#contract/records/category'
import { get } from '../../http/routes'
import { styles } from '../projects/seedHomes'

/** Groups of tags that screens know by their number. */
const groups: Record<string, { name: string; subTagList: Tag[] }> = {
  60: { name: '风格', subTagList: styles.map((name, index) => ({ id: 6001 + index, name })) },
}

export default function tagGroups() {
  return [
    get('/api/front/system/tag/queryTagListById', (call) =>
      call.page([groups[call.query.tagId ?? '']].filter((group) => group !== undefined)),
    ),
  ]
}
