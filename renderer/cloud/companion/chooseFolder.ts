import { askDesktop } from '@/core/desktop/desktop'
import { mustConfirm } from '@/core/prompts'
import { useCompanion } from '@/session/companion'

/** Lets the user pick the install folder of a version. */
export async function chooseInstallFolder(version: string) {
  // What is on its way into the former folder would not be found there.
  const isAwaited = useCompanion().down_status > 0
  const refusal = isAwaited
    ? '绘境软件正在下载，请安装完成后再更改目录'
    : await askDesktop('choose-companion-folder', { version })
  if (refusal) await mustConfirm(refusal)
}
