import { useRoute, useRouter } from 'vue-router'
import { useHandover } from '@/session/pages/handover'
import { useTabs } from '@/session/pages/tabs'

/** Libraries that show their goods again as the user left them. */
const libraries = [
  '/chat/library',
  '/chat/enterprise',
  '/chat/authoLibrary',
  '/chat/featuredBrands',
  '/chat/recommendMaterials',
  '/chat/goodDesign',
  '/chat/guangzhouDesign',
]

/** Leads from the page of goods to the one that opened it. */
export function useWayBack(from: () => string) {
  const handover = useHandover()
  const tabs = useTabs()
  const route = useRoute()
  const router = useRouter()
  return () => {
    const opener = from()
    // What was shown before may be another tab, which has nothing to do with these goods.
    const { name = '', path } = opener ? router.resolve(opener) : (route.meta.previousRoute ?? { path: '/' })
    const isLibrary = opener && libraries.includes(path)
    handover.setRoutePath(isLibrary ? '/goodsIndex' : (handover.searchParams.path ?? `/${String(name)}`))
    handover.setIsGoback(true)
    tabs.setActiveTab('work')
    return router.push(opener || path)
  }
}
