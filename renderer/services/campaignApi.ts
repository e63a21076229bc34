// Front API: activities, and who has signed up for them.
import { service } from '@/core/operation'

const front = service('city_list', 'login')

export const campaignPageList = front.get('/api/front/campaign/pageList')
/** Who has signed up for an activity. */
export const registrationPageList = front.get('/api/front/campaign/registrationPageList')
export const campaignSave = front.post('/api/front/campaign/save')
