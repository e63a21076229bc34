import type { Project } from '#contract/records/project'
import { notBuiltYet } from '@/components/states/notBuiltYet'

/** Asks what a cloud PC needs, then opens it. */
export const GameDialogNew = notBuiltYet('云电脑')

/** Shows a project on a rented cloud machine. */
export const GameDialog = notBuiltYet<{ project: Pick<Project, 'id' | 'code' | 'name'> }>('云浏览')
