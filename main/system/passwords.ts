import { safeStorage } from 'electron'
import { answer } from '../channels'

/** Tells a protected text from a clear one of earlier versions, which stays readable. */
const mark = 'protected:'

/** Pages keep passwords in local storage; the operating system's store makes them worthless to anyone else. */
export function registerPasswords() {
  answer('protect-text', (text) =>
    safeStorage.isEncryptionAvailable() ? mark + safeStorage.encryptString(text).toString('base64') : '',
  )
  answer('unprotect-text', (text) => {
    if (!text.startsWith(mark)) return text
    try {
      return safeStorage.decryptString(Buffer.from(text.slice(mark.length), 'base64'))
    } catch {
      // Protected on another machine or for another user.
      return ''
    }
  })
}
