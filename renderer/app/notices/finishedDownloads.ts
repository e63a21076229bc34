import type { DownloadTask } from '#contract/downloads'
import { makeStale } from '@/core/answers'
import { attachmentPath, decoded } from '@/core/attachments'
import { currentSignIn } from '@/core/request'
import { storage } from '@/core/storage'
import { goodsFilePage, updateGoodsFile } from '@/services/goodsAuditApi'

const waiting = () => storage.record('finishedDownloads') ?? []

/**
 * The services list what a user has downloaded. They hear it in that user's name only: who began a download may have
 * made way for somebody else by the time when it ends.
 */
export async function keepFinished(task: DownloadTask) {
  const finished = {
    id: task.id as number,
    goodId: task.goodId as number,
    createBy: task.createBy as string,
    downloadTime: Date.now(),
    fileName: task.finalName,
    filePath: decoded(attachmentPath(task.url)),
    fileSize: task.totalSize,
    type: 1 as const,
  }
  storage.setRecord('finishedDownloads', [...waiting(), finished])
  await reportDownloads()
}

/** Reports what the user who works here now has downloaded. What fails is reported at the next opportunity. */
export async function reportDownloads() {
  const signIn = currentSignIn()
  const own = waiting().filter(({ createBy }) => String(createBy) === storage.text('lxuUid'))
  for (const { wasRefused, ...finished } of own) {
    // Somebody else may work here by the time when the one before has been reported.
    if (signIn.aborted) return
    const answer = await updateGoodsFile(finished).then(
      (reply) => (reply ? 'heard' : 'refused'),
      () => undefined,
    )
    if (!answer) continue
    const rest = waiting().filter(({ id, createBy }) => id !== finished.id || createBy !== finished.createBy)
    // A refusal may pass, as that of a sign-in which has run out. Nobody wants to read the same one at every start.
    if (answer === 'refused' && !wasRefused) rest.push({ ...finished, wasRefused: true })
    storage.setRecord('finishedDownloads', rest)
  }
  // Whether or not they could take note of it, lists of files have something new to tell.
  if (own.length) await makeStale(goodsFilePage)
}
