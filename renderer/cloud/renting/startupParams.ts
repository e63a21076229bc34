import { askDesktop } from '@/core/desktop/desktop'
import { storage } from '@/core/storage'
import { savedForm } from '@/session/signIn/savedSignIns'

/**
 * What the workbench on a rented computer signs itself in with, in the form in which it is started there. It travels in
 * the address of a window, and addresses are remembered: until the computer starts, the password stays protected.
 */
export async function startupParams() {
  const saved = await savedForm()
  // Somebody else's may be remembered, and the computer would be theirs.
  const { account, pwd } = saved?.account === storage.text('userAccount') ? saved : { account: '', pwd: '' }
  return `account:${account},pwd:${pwd && (await askDesktop('protect-text', pwd))},lxuUid:${storage.text('lxuUid')}`
}

/** For the computer itself, which can't read what is protected here. */
export async function withPassword(params: string) {
  const [, pwd] = /,pwd:(.+),lxuUid:/.exec(params) ?? []
  if (!pwd) return params
  const readable = await askDesktop('unprotect-text', pwd)
  return params.replace(pwd, () => readable)
}
