import { notBuiltYet } from '@/components/states/notBuiltYet'

/** Asks what a cloud PC needs, then opens it. */
export const GameDialogNew = notBuiltYet('云电脑')

/** Shows a project on a rented cloud machine. */
export const GameDialog = notBuiltYet('云浏览')
