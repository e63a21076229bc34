import { notBuiltYet } from '@/components/states/notBuiltYet'

/** An estate, to be looked at or edited. */
export const EditHouse = notBuiltYet<{ houseId: number; readonly?: boolean }>('楼盘详情')
