import { below, type FileCheck, ofKind, passes } from '@/core/forms/checkFile'
import { toast } from '@/core/prompts'
import { leavePicture, leftPicture } from '@/session/handedPicture'
import { router } from '@/session/pages/router'

const small = below(3)
const pastedChecks: FileCheck[] = [{ holds: small, type: 'warning', text: '上传图片大小不能超过3MB!' }]
export const wrongKind = '图片格式只能为jpg/jpeg/png'
const checks: FileCheck[] = [
  ofKind('.jpg,.jpeg,.png', wrongKind),
  { holds: small, type: 'warning', text: '上传图片大小不能超过 3MB!' },
]

const isFit = (side: number) => side >= 50 && side < 4096
async function fits(file: File) {
  const picture = await createImageBitmap(file).catch(() => undefined)
  const fit = picture !== undefined && isFit(picture.width) && isFit(picture.height)
  picture?.close()
  if (!fit) toast('warning', '图片尺寸应大于50*50px，小于4096*4096px！')
  return fit
}

/** Whether a picture can be searched by; the user is told why not. */
export async function isSearchable(file: File, pasted: boolean) {
  if (pasted && !(passes(file, pastedChecks) && (await fits(file)))) return false
  return passes(file, checks) && (await fits(file))
}

/** The first picture of a clipboard or of something dropped. */
export const pictureIn = (data: DataTransfer | null) =>
  [...(data?.items ?? [])].find(({ type }) => type.includes('image'))?.getAsFile() ?? undefined

const dataAddress = (file: File) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.addEventListener('load', () => resolve(reader.result as string))
    reader.addEventListener('error', reject)
    reader.readAsDataURL(file)
  })

/** Takes a picture to the search by picture. */
export async function searchByPicture(file: File, { pasted = false, isMaterial = false } = {}) {
  if (!(await isSearchable(file, pasted))) return
  const former = leftPicture()?.result
  if (former?.startsWith('blob:')) URL.revokeObjectURL(former)
  leavePicture({ fileinfo: await dataAddress(file), result: URL.createObjectURL(file) })
  await router.push({ path: '/chat/imageSearch', query: { materialIsMat: String(isMaterial) } })
}

/** What lies on the clipboard last: a picture or a text. Nothing when it can't be read. */
export async function readClipboard() {
  const item = (await navigator.clipboard.read().catch(() => [])).at(-1)
  const type = item?.types[0]
  if (!item || !type) return undefined
  const content = await item.getType(type)
  if (type === 'image/png') return new File([content], 'contextmenu.png', { type })
  return type === 'text/plain' ? content.text() : undefined
}
