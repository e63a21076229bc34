import type { Id } from '@/core/operation'

/** The article that presents a show flat, as its form holds it. The form has more fields than the article. */
export interface ShowFlatArticle {
  id?: Id
  activityRequest: { timesList: { startTime: string; endTime: string }[] }
}

const articleFields = [
  'author',
  'cid',
  'content',
  'imageInput',
  'isBanner',
  'isHot',
  'shareSynopsis',
  'shareTitle',
  'sort',
  'synopsis',
  'title',
  'url',
  'isActivity',
  'type',
  'videoInfo',
  'modeRoomId',
  'housesId',
]
const activityFields = ['posterUrl', 'detail', 'subjectName', 'province', 'city', 'district']

const pick = (record: object, names: string[]) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => names.includes(name)))

export function newArticle(form: ShowFlatArticle) {
  const { activityRequest: activity } = form
  const timesList = activity.timesList.map(({ startTime, endTime }) => ({ startTime, endTime }))
  return { ...pick(form, articleFields), activityRequest: { ...pick(activity, activityFields), timesList } }
}

export const changedArticle = (form: ShowFlatArticle) => ({
  ...pick(form, [...articleFields, 'isWhiteSpace']),
  activityRequest: pick(form.activityRequest, [...activityFields, 'id', 'timesList']),
})
