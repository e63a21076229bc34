/*
 * Encrypts texts with AES-256-GCM under one key that lies in a file in the user's data folder. The
 * result is 12 bytes of nonce, 16 bytes of tag, then the ciphertext, and decryption cuts at the
 * same places.
 */
import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { app } from '../app'
import { guard } from '../missing'

/** In place of the system's store: a key that only this user can read. */
function key() {
  const file = join(app.getPath('userData'), 'key')
  // Made on first use and kept after that: without this very file, nothing encrypted earlier can
  // be read again.
  if (!existsSync(file)) {
    mkdirSync(dirname(file), { recursive: true })
    writeFileSync(file, randomBytes(32), { mode: 0o600 })
  }
  return readFileSync(file)
}

export const safeStorage = guard('safeStorage', {
  isEncryptionAvailable: () => true,
  encryptString(text: string) {
    // GCM must not see the same nonce twice under one key, so each text gets a fresh one.
    const start = randomBytes(12)
    const cipher = createCipheriv('aes-256-gcm', key(), start)
    const hidden = Buffer.concat([cipher.update(text, 'utf8'), cipher.final()])
    return Buffer.concat([start, cipher.getAuthTag(), hidden])
  },
  decryptString(protectedText: Buffer) {
    const decipher = createDecipheriv('aes-256-gcm', key(), protectedText.subarray(0, 12))
    decipher.setAuthTag(protectedText.subarray(12, 28))
    // `final` throws if the tag does not fit, so altered bytes or another key give an error, not
    // wrong text.
    return decipher.update(protectedText.subarray(28), undefined, 'utf8') + decipher.final('utf8')
  },
})
