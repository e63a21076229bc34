// Front API: activities, and who has signed up for them.
import type { Activity, Registration } from '#contract/records/activity'
import type { Rows } from '#contract/records/rows'
import { front } from './platform'

export const campaignPageList = front.get<Rows<Activity>>('/api/front/campaign/pageList')
/** Who has signed up for an activity. */
export const registrationPageList = front.get<Rows<Registration>>('/api/front/campaign/registrationPageList')
/** Answers with the id of a new activity. */
export const campaignSave = front.post<number>('/api/front/campaign/save')
