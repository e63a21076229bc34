import { notBuiltYet } from '@/components/states/notBuiltYet'

/** Shows or edits an estate. */
export const EditHouse = notBuiltYet('楼盘详情')
