import { useRoute, useRouter } from 'vue-router'
import { useHandover } from '@/session/handover'
import { useTabs } from '@/session/tabs'

/** Libraries that show their goods again as the user left them. */
const libraries = [
  '/chat/library',
  '/chat/enterprise',
  '/chat/authoLibrary',
  '/chat/featuredBrands',
  '/chat/recommendMaterials',
]

/** Leads from the page of goods to the one that opened it. */
export function useWayBack(from: () => string) {
  const handover = useHandover()
  const tabs = useTabs()
  const route = useRoute()
  const router = useRouter()
  return () => {
    const opener = from()
    const isLibrary = libraries.includes(opener)
    const { name = '', path = '/' } = route.meta.previousRoute ?? {}
    handover.setRoutePath(isLibrary ? '/goodsIndex' : (handover.searchParams.path ?? `/${name}`))
    handover.setIsGoback(true)
    tabs.setActiveTab('work')
    return router.push(isLibrary ? opener : path)
  }
}
