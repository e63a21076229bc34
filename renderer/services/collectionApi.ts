import { service } from '@/core/operation'

const front = service('city_list', 'login')

/** Products or notes that a user has collected. */
export const userProductAndNode = front.get('/api/front/collect/userProductAndNode')
