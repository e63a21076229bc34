import { notBuiltYet } from '@/components/states/notBuiltYet'

/** Asks what a cloud PC needs, then opens it. */
export const GameDialogNew = notBuiltYet('云电脑')
