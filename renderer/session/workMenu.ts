import { CancelledError } from '@tanstack/vue-query'
import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import type { WorkMenu } from '#contract/records/account'
import { toastOnce } from '@/core/toastOnce'
import { router } from './pages/router'
import { serviceField } from './serviceField'
import { storedField } from './storedField'

/** The paths that a menu opens, each entry before its children. */
const pathsOf = (menus: WorkMenu[]): string[] =>
  menus.flatMap(({ component, childList }) => [...(component ? [component] : []), ...pathsOf(childList ?? [])])

/** Pages that show single projects: the user's own first, then those that they take part in. */
export const projectPages = ['/chat/designProject', '/chat/participant', '/chat/myclient']

/** Tells the project service that the designer's menu is open; there is nothing to read in the answer. */
const tellDesignerMenu = async () => (await import('@/services/buyerMallApi')).getOwnProjects({ reqSource: 'menu' })

/** What the chosen role may open. */
export const useWorkMenu = defineStore('workMenu', () => {
  const menus = serviceField<WorkMenu[]>([])
  /** The permitted paths. They outlive a restart, so that the guard needn't wait for the menu. */
  const permitted = storedField('flatMenuRoutes')
  const flatMenuRoutes = computed(() => permitted.value ?? [])
  /** Whether a way to that page leads anywhere. */
  const mayOpen = (path: string) => !router.resolve(path).meta.permission || flatMenuRoutes.value.includes(path)
  /** Where the user finds a project again, if their role has projects. */
  const projectPage = computed(() => projectPages.find(mayOpen))
  /** The menu is on its way, or will be asked for soon. */
  const awaitMenus = ref(true)
  /** Why there is none: the role may have one. */
  const failure = ref('')

  // The guard needs this store before the sign-in, when no operation is.
  async function askForMenus() {
    const { getDataHomeMenus } = await import('@/services/accountImApi')
    const answer = await getDataHomeMenus()
    if (!answer?.data) throw new Error('获取工作台菜单失败')
    return answer.data
  }

  /** Nothing, when another sign-in began meanwhile: it has a menu of its own. */
  async function getWorkMenus() {
    awaitMenus.value = true
    failure.value = ''
    const tree = await menus.ask(askForMenus).catch((error: Error) => {
      if (error instanceof CancelledError) return undefined
      failure.value = error.message || '获取工作台菜单失败'
      toastOnce('error', failure.value)
      menus.set([])
      return []
    })
    if (!tree) return undefined
    const paths = pathsOf(tree)
    permitted.value = paths
    awaitMenus.value = false
    if (paths.includes('/chat/designProject')) tellDesignerMenu().catch(() => undefined)
    return tree
  }

  /** The entry that was opened last: "工作台" leads back to it. */
  const lastEntry = ref('')

  function clearMenuRoutes() {
    permitted.value = []
    awaitMenus.value = true
    lastEntry.value = ''
  }

  return {
    workMenus: menus.field,
    flatMenuRoutes,
    mayOpen,
    projectPage,
    awaitMenus,
    failure,
    lastEntry,
    getWorkMenus,
    clearMenuRoutes,
  }
})
