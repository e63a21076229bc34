import { defineAsyncComponent } from 'vue'
import type { ShowFlatProject } from '#contract/records/project'
import { notBuiltAction, notBuiltYet } from '@/components/states/notBuiltYet'
import type { openProject as OpenProject } from './launch'

/** Opens a project or show flat in the companion client. */
export const openProject: typeof OpenProject = async (...opened) => (await import('./launch')).openProject(...opened)

/** Opens a design scheme in the companion client, without making it a project. */
export const openScheme = notBuiltAction<[id: number | string]>('预览方案')

/** Begins a project with a show flat: opens the filled form on the screen of that path. */
export const createFromShowFlat =
  notBuiltAction<[showFlat: Pick<ShowFlatProject, 'id' | 'houseId'>, screen: string]>('创建项目')

/** What is still to do in a project, beside a chat or over the whole width. */
export const ProjectTasks = notBuiltYet<{ projectId?: number; wide?: boolean; onClose?: () => unknown }>('待办事项')

/** Goods that were quoted for a project, of some types, with what each costs. Its slot gets their list and ticks. */
export const ProjectQuoteTable = defineAsyncComponent(() => import('./purchasing/cart/ProjectQuoteTable.vue'))
