import type { Activity } from '#contract/records/activity'

/** What the form holds of an activity: periods, region and tags as lists. A period that was emptied is null. */
export const blank = {
  coverUrl: '',
  title: '',
  tags: [] as string[],
  held: [] as string[] | null,
  region: [] as string[],
  address: '',
  signup: [] as string[] | null,
  introduction: '',
}
export type ActivityFields = typeof blank

const withSeconds = (time = '') => (time.length === 16 ? `${time}:00` : time)
const period = (start?: string, end?: string) => (start && end ? [withSeconds(start), withSeconds(end)] : [])

export const tagsOf = (text = '') => [...new Set(text.split(',').map((tag) => tag.trim()))].filter(Boolean)

export const fieldsOf = (activity: Partial<Activity>): ActivityFields => ({
  coverUrl: activity.coverUrl ?? '',
  title: activity.title ?? '',
  tags: tagsOf(activity.campaignTag),
  held: period(activity.campaignStartTime, activity.campaignEndTime),
  region: [activity.province, activity.city, activity.district].flatMap((name) => name || []),
  address: activity.address ?? '',
  signup: period(activity.signupStartTime, activity.signupEndTime),
  introduction: activity.introduction ?? '',
})

export function toActivity({ tags, held, region, signup, ...same }: ActivityFields) {
  const [campaignStartTime = '', campaignEndTime = ''] = held ?? []
  const [signupStartTime = '', signupEndTime = ''] = signup ?? []
  // Some cities have no districts.
  const [province = '', city = '', district = ''] = region
  return {
    ...same,
    campaignTag: tags.join(),
    campaignStartTime,
    campaignEndTime,
    signupStartTime,
    signupEndTime,
    province,
    city,
    district,
  }
}

/** What a new activity takes over from another: all but what makes it that one. */
export const asNew = (activity: Activity): Partial<Activity> => ({
  ...activity,
  nodeId: undefined,
  createTime: undefined,
  updateTime: undefined,
  status: undefined,
  imGroupId: undefined,
})

/** Whether a text says or shows something: editors leave paragraphs and blanks behind. */
export function hasContent(html: string) {
  const { body } = new DOMParser().parseFromString(html, 'text/html')
  const shown = [...body.querySelectorAll('img, video, iframe')]
  return Boolean(body.textContent.trim()) || shown.some(({ attributes }) => attributes.length)
}
