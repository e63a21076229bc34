/*
 * Stores the pictures and videos that enter a rich text and inserts them by their stored
 * addresses. The three takers check their input first; uploads then run inside `whileUploading`,
 * which counts them in `running`, calls `start` and `end` around them and hands out an abort
 * signal. That signal is looked at again after the upload and before the editor is asked for, so a
 * late answer doesn't land in another text. Text without pictures skips all this and is inserted
 * directly.
 */
import { computed, ref } from 'vue'
import { atMost, isOfType, ofKind, passes } from '@/core/forms/checkFile'
import { haveFormWait, sendingWhile } from '@/core/forms/uploading'
import { toast } from '@/core/prompts'
import { toastOnce } from '@/core/toastOnce'
import { uploadTo } from '@/services/uploads'
import { localPictures } from './pastedPictures'
import type { createRichText } from './richText'

interface TextUploads {
  editor: () => Promise<Pick<ReturnType<typeof createRichText>, 'insertPictures' | 'insertHtml' | 'insertVideo'>>
  start: () => void
  end: () => void
}

const isPicture = isOfType('image/jpg', 'image/png', 'image/jpeg', 'image/gif')
/**
 * A failed upload becomes undefined instead of a rejection, so one bad picture doesn't make
 * `Promise.all` drop the others.
 */
const storePicture = (file: File, signal?: AbortSignal) =>
  uploadTo('chat', file, undefined, signal).then(
    ({ url }) => url,
    () => undefined,
  )

/** What is pasted, dropped or picked into a text is stored first; meanwhile the text rests. */
export function useTextUploads({ editor, start, end }: TextUploads) {
  // A count, not a flag: two overlapping uploads take it through 0, 1, 2, 1, 0, so `start` and
  // `end` are called once each.
  const running = ref(0)
  const progress = ref('')
  const uploading = computed(() => running.value > 0)
  const record = haveFormWait(() => uploading.value)

  /** What is on its way when the text gives way to another one is dropped. */
  async function whileUploading(work: (signal: AbortSignal) => Promise<unknown>) {
    const mine = record()
    if (!running.value++) start()
    progress.value = '上传中,请稍等...'
    const { signal, stop } = sendingWhile(() => record() === mine)
    try {
      await work(signal)
    } finally {
      // Both steps stand in `finally`, so that work that throws can't leave the text resting for
      // good.
      stop()
      if (!--running.value) end()
    }
  }

  async function takeFiles(files: File[]) {
    if (files.length > 10) {
      toast('warning', '上传数量不能大于10张')
      return
    }
    const pictures = files.filter((file) =>
      passes(file, [{ holds: isPicture, text: '只能上传 png 或 jpg 或 gif 格式的文件！' }]),
    )
    if (!pictures.length) return
    await whileUploading(async (signal) => {
      const urls = await Promise.all(pictures.map((picture) => storePicture(picture, signal)))
      // `Promise.all` keeps the order of the files, whichever upload ends first; failed ones are
      // left out without a message here.
      if (!signal.aborted) (await editor()).insertPictures(urls.filter((url) => url !== undefined))
    })
  }

  async function takeText(html: string, rtf: string) {
    const { body } = new DOMParser().parseFromString(html, 'text/html')
    const pictures = await localPictures(body, rtf)
    const store = async ({ element, file }: (typeof pictures)[number], signal?: AbortSignal) => {
      // A picture without a file, of another type or with a failed upload ends up without an
      // address, and its element leaves the parsed body.
      const url = file && isPicture(file) && (await storePicture(file, signal))
      if (url) element.src = url
      else element.remove()
      return Boolean(url)
    }
    const insert = async (signal?: AbortSignal) => {
      const stored = await Promise.all(pictures.map((picture) => store(picture, signal)))
      const missing = stored.filter((isStored) => !isStored).length
      if (signal?.aborted) return
      ;(await editor()).insertHtml(body.innerHTML)
      if (missing) toast('warning', `有${missing}张图片无法粘贴，请用“上传图片”添加`)
    }
    await (pictures.length ? whileUploading(insert) : insert())
  }

  async function takeVideo(file: File) {
    if (!passes(file, [ofKind('.mp4'), { holds: atMost(50), text: '视频大小不能超过50MB' }])) return
    const tell = (share: number) => {
      const percent = Math.round(share * 100)
      // Rounding decides the switch: a share of 0.994 shows 99%, while 0.995 already counts as 100
      // and shows the text about inserting.
      progress.value = percent < 100 ? `上传中,进度:${percent}%` : '上传成功,正在插入视频,请稍等...'
    }
    await whileUploading(async (signal) => {
      try {
        const { url, cover } = await uploadTo('front', file, tell, signal)
        if (!signal.aborted) (await editor()).insertVideo(url, cover)
      } catch {
        if (!signal.aborted) toastOnce('error', '上传失败,请重新上传')
      }
    })
  }

  return { uploading, progress, takeFiles, takeText, takeVideo }
}
