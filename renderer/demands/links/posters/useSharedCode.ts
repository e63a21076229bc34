import { computed, type MaybeRefOrGetter, proxyRefs, toValue } from 'vue'
import { useFreshAnswer } from '@/core/answers'
import { storage } from '@/core/storage'
import { getShareRecord, qrcodeGet } from '@/services/projectApi'

/** The page of the mobile app that a code opens, and what else it is told. */
interface CodePage {
  path: string
  buyType?: number
  projectId?: number | string
}

/** A share record with the code that opens it, read anew for each poster: a former code would lead elsewhere. */
export function useSharedCode(shareId: MaybeRefOrGetter<number | undefined>, page: CodePage) {
  const share = useFreshAnswer(getShareRecord, shareId)
  const wish = () => ({ pid: storage.text('lxuUid'), id: toValue(shareId), envVersion: 'trial', ...page })
  const code = useFreshAnswer(qrcodeGet, () => share.data.value && wish())
  const picture = computed(() => code.data.value?.code)
  const loading = computed(() => share.isFetching.value || code.isFetching.value)
  return proxyRefs({
    share: share.data,
    picture,
    loading,
    /** The poster waits for nothing any more, and leads somewhere. */
    complete: computed(() => !loading.value && Boolean(picture.value)),
    retry: () => (share.data.value ? code.refetch() : share.refetch()),
  })
}

export type SharedCode = ReturnType<typeof useSharedCode>
