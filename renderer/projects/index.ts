import { defineAsyncComponent } from 'vue'
import type { createFromShowFlat as CreateFromShowFlat } from './editor/createFromShowFlat'
import type { openProject as OpenProject, openScheme as OpenScheme } from './launch'

/** Opens a project or show flat in the companion client. */
export const openProject: typeof OpenProject = async (...opened) => (await import('./launch')).openProject(...opened)

/** Opens a design scheme in the companion client, without making it a project. */
export const openScheme: typeof OpenScheme = async (id) => (await import('./launch')).openScheme(id)

/** Begins a project with a show flat: opens the filled form on the screen of that path. */
export const createFromShowFlat: typeof CreateFromShowFlat = async (...chosen) =>
  (await import('./editor/createFromShowFlat')).createFromShowFlat(...chosen)

/** What is still to do in a project, beside a chat or over the whole width. */
export const ProjectTasks = defineAsyncComponent(() => import('./tasks/ProjectTasks.vue'))

/** Goods that were quoted for a project, of some types, with what each costs. Its slot gets their list and ticks. */
export const ProjectQuoteTable = defineAsyncComponent(() => import('./purchasing/cart/ProjectQuoteTable.vue'))
