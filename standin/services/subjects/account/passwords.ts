/*
 * Hashes passwords with scrypt under a random salt, kept as salt.hash, and checks a password by
 * hashing it again with the stored salt.
 */
import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

/**
 * Neither length nor cost is stored, so changing them makes existing passwords fail.
 */
const digest = (password: string, salt: string) => scryptSync(password, salt, 32, { N: 1024 })

export function protect(password: string) {
  const salt = randomBytes(8).toString('hex')
  return `${salt}.${digest(password, salt).toString('hex')}`
}

export function matches(password: string, stored: string) {
  const [salt = '', hash = ''] = stored.split('.')
  return timingSafeEqual(digest(password, salt), Buffer.from(hash, 'hex'))
}
