import { service } from '@/core/operation'

const front = service('city_list', 'login')

/** Tells under which quote type the chosen materials can be inquired about locally; refuses a mixed choice. */
export const checkLocalMaterials = front.get<number>('/api/front/project/demand/rel/checkLocalMaterials')
/** Releases them as a local demand; answers with the id of its share record. */
export const pcLocalReleaseDemand = front.post('/api/front/project/demand/rel/pcLocalReleaseDemand')
