import { ref } from 'vue'
import type { ConversationId } from '#contract/records/chat'
import { toast } from '@/core/prompts'
import { currentSignIn } from '@/core/request'
import { uploadTo } from '@/services/uploads'

type Send = (to: ConversationId, url: string) => Promise<unknown>

/** Stores pictures and sends each as soon as it is stored, to whom it was meant for when it was put in. */
export function useUploadedPictures(send: Send) {
  const uploading = ref(0)

  async function sendChosen(to: ConversationId, file: File) {
    const signIn = currentSignIn()
    uploading.value++
    const stored = await uploadTo('talk', file).catch(() => {
      if (!signIn.aborted) toast('error', '图片发送失败')
    })
    uploading.value--
    if (stored) await send(to, stored.url)
  }

  async function sendPasted(to: ConversationId, file: File) {
    const stored = await uploadTo('chat', file).catch(console.error)
    if (stored) await send(to, stored.url)
  }

  return { uploading, sendChosen, sendPasted }
}
