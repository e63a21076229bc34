import { atMost, type FileCheck, ofKind } from '@/core/forms/checkFile'
import type { UploadEntry } from '@/core/forms/useUploadList'
import { isFilm } from './noteDraft'

export const mostPictures = 6
const isPicture = ({ type }: File) => type.startsWith('image/')
const isVideo = (file: File) => isFilm({ file })

/** A note has up to six pictures or one film. */
export function noteChecks(files: UploadEntry[]): FileCheck[] {
  const films = () => files.some(isFilm)
  return [
    { holds: (file) => isPicture(file) || isVideo(file), text: '只能上传图片或视频' },
    ofKind('.jpg,.jpeg,.png,.mp4,.mov', '仅支持 jpg、png、jpeg、mp4、mov 格式'),
    { holds: (file) => !isPicture(file) || atMost(5)(file), text: '图片大小不能超过 5MB!' },
    { holds: (file) => !isPicture(file) || !films(), text: '已有视频，不能上传图片', type: 'warning' },
    {
      holds: (file, taken) => !isPicture(file) || files.length + taken < mostPictures,
      text: '最多只能上传6张图片',
      type: 'warning',
    },
    { holds: (file) => !isVideo(file) || atMost(50)(file), text: '视频大小不能超过 50MB!' },
    {
      holds: (file) => !isVideo(file) || films() || !files.length,
      text: '已有图片，不能上传视频',
      type: 'warning',
    },
    { holds: (file) => !isVideo(file) || !films(), text: '最多只能上传1个视频', type: 'warning' },
  ]
}

const films = /\.(mp4|webm|ogg|mov|avi|wmv)/i

function addressesIn(images = '') {
  try {
    const listed: unknown = JSON.parse(images)
    if (Array.isArray(listed)) return listed.map(String)
  } catch {
    // Most records hold addresses joined by commas.
  }
  return images.split(',')
}

/** What a record shows: pictures and films in their order, and the one film that is kept for itself last. */
export const mediaOf = ({ images, videoUrl }: { images?: string; videoUrl?: string }) => [
  ...addressesIn(images)
    .filter(Boolean)
    .map((url) => ({ url, film: films.test(url) })),
  ...(videoUrl ? [{ url: videoUrl, film: true }] : []),
]
