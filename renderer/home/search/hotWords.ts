import { storage } from '@/core/storage'
import { listOf } from '@/core/values/lists'
import { hotWords } from '@/services/buyerMallApi'

const keptFor = 300_000

/** What others search for, as all search bars of this machine know it. What is asked for now shows from the next time on. */
export function readHotWords() {
  const asked = Number(storage.text('hotWordsReloadTime'))
  if (!asked || Date.now() - asked > keptFor) {
    storage.setText('hotWordsReloadTime', Date.now())
    void ask().catch(() => undefined)
  }
  return listOf(storage.text('hotWordsList'))
}

async function ask() {
  const answer = await hotWords({ count: 5 })
  if (answer?.success && answer.result) storage.setText('hotWordsList', String(answer.result))
}
