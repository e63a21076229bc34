import { ask } from '@/core/desktop'
import { mustConfirm } from '@/core/prompts'

/** Lets the user pick the install folder of a version. */
export async function chooseInstallFolder(version: string) {
  const refusal = await ask('choose-companion-folder', { version })
  if (refusal) await mustConfirm(refusal)
}
