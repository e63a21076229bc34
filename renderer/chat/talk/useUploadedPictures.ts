import { ref } from 'vue'
import type { ConversationId } from '#contract/records/chat'
import { uploadTo } from '@/services/uploads'

type Send = (to: ConversationId, picture: Promise<string>) => Promise<unknown>

/** Uploads go on when the page is left, and are still under way when it is opened anew. */
const uploading = ref(0)

/** Stores pictures and sends each as soon as it is stored, to whom it was meant for when it was put in. */
export function useUploadedPictures(send: Send) {
  const store = async (file: File) => (await uploadTo('chat', file)).url

  function sendChosen(to: ConversationId, file: File) {
    uploading.value++
    return send(
      to,
      store(file).finally(() => uploading.value--),
    )
  }
  const sendPasted = (to: ConversationId, file: File) => send(to, store(file))

  return { uploading, sendChosen, sendPasted }
}
