import { platformNumbers } from '#contract/platformNumbers'
import type { CategoryTagGroup } from '#contract/records/category'
import type { LearningRole } from '#contract/records/platform'
import { get } from '../../http/routes'
import { lessonTags, meantFor } from './lessons'

/** The tags of the articles to learn from, and those that a role should know. */
export default function learning() {
  return [
    // Both sets of services have the same tags, below subjects with numbers of their own.
    get('/api/front/system/tag/findTagsByArticle', (): Pick<CategoryTagGroup, 'id' | 'name' | 'subTagList'>[] =>
      ['0', '1'].flatMap((is_test) =>
        lessonTags.map(({ name, tags }, index) => ({
          id: platformNumbers(is_test).learningTags[index] ?? 0,
          name,
          subTagList: tags.map(({ id, name }) => ({ id, name })),
        })),
      ),
    ),
    get('/api/front/app/role/info', ({ query }): LearningRole => ({ tagIdList: meantFor(query.code ?? '').join() })),
  ]
}
