import { computed } from 'vue'
import { useAnswer } from '@/core/answers'
import { platform } from '@/core/platform'
import { sameId } from '@/core/values/ids'
import { frontCategory, queryTagListById } from '@/services/projectApi'
import { categoriesOf } from './categories'

/** The platform's group of tags that name styles. */
const styleTags = 60

/** What an inquiry for products can say of them: a style, and a category of the first or second level. */
export function useEnquiryChoices() {
  const tags = useAnswer(queryTagListById, { tagId: styleTags })
  const tree = useAnswer(frontCategory)
  const styles = computed(() => tags.data.value?.list[0]?.subTagList ?? [])
  const categories = computed(() =>
    (tree.data.value ?? [])
      .filter(({ id }) => !platform().closedDemandCategories.some((closed) => sameId(closed, id)))
      .map(({ id, name, child }) => ({
        id,
        name,
        child: child?.map((below) => ({ id: below.id, name: below.name })),
      })),
  )
  /** What was chosen, with its names, as services take it. */
  const subjectOf = ({ tagId, category }: { tagId: number | ''; category: number[] }) => ({
    tagId,
    tagName: styles.value.find(({ id }) => sameId(id, tagId))?.name ?? '',
    categoryId: category.at(-1) ?? '',
    categoryName: categoriesOf(categories.value, category).at(-1)?.name ?? '',
  })
  return { tags, tree, styles, categories, subjectOf }
}

export type EnquiryChoices = ReturnType<typeof useEnquiryChoices>
