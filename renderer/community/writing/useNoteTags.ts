import { computed } from 'vue'
import { useAnswer } from '@/core/answers'
import { storage } from '@/core/storage'
import { tagList } from '@/services/buildCompanyApi'

/** The tags that notes can have, by their groups; of several groups with one name the first counts. */
export function useNoteTags() {
  const asked = { orgId: storage.record('role')?.orgId, page: 1, limit: 2000, status: '', scence: '' }
  const { data } = useAnswer(tagList, asked)
  const groups = computed(() => {
    const offered = (data.value?.list ?? []).filter(({ subTagList }) => subTagList?.length)
    return offered.filter(({ name }, place) => offered.findIndex((group) => group.name === name) === place)
  })
  /** Unknown until the services have told them. */
  const ids = computed(
    () => data.value && groups.value.flatMap(({ subTagList = [] }) => subTagList.map(({ id }) => id)),
  )
  return { groups, ids }
}
