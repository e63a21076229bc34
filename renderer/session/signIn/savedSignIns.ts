import { askDesktop } from '@/core/desktop/desktop'
import { storage, type SavedSignIn } from '@/core/storage'

/** Sign-in forms kept on this machine for the next time. The operating system protects their passwords. */

export interface SignInForm {
  account: string
  pwd: string
}

const protect = async ({ account, pwd }: SignInForm) => ({ account, pwd: await askDesktop('protect-text', pwd) })
/** Passwords of earlier versions were not protected; they come back as they are. */
export const unprotect = async ({ account, pwd }: SavedSignIn) => ({
  account,
  pwd: await askDesktop('unprotect-text', pwd),
})

export async function savedForm(): Promise<SignInForm | undefined> {
  const saved = storage.record('loginForm')
  return saved && unprotect(saved)
}

export async function saveForm(form: SignInForm) {
  storage.setRecord('loginForm', await protect(form))
}

/** The accounts that signed in here, as they are stored. */
export function savedAccounts(): SavedSignIn[] {
  const saved = storage.record('recordList')
  return Array.isArray(saved) ? saved : []
}

/** A known account keeps its place; a new one goes to the front, and the last of more than six leaves. */
export async function saveAccount(form: SignInForm) {
  const entry = await protect(form)
  const saved = savedAccounts()
  const place = saved.findIndex(({ account }) => account === form.account)
  storage.setRecord('recordList', (place < 0 ? [entry, ...saved] : saved.with(place, entry)).slice(0, 6))
}
