/*
 * Compares the hand-written cipher and padding with Node's own AES and SHA-1 over the same joined
 * text, for each size of key.
 */
import { createCipheriv, createHash } from 'node:crypto'
import { expect, test } from 'vitest'
import { generateCToken } from './streamToken'

const bytes = '00112233445566778899AABBCCDDEEFFdeadbeef0123456789abcdef10203040'

test.each([
  ['a text that ends within a block', 16, ['1', '1', 'PCCloud', 'key', '1']],
  ['whole blocks, which one more follows', 24, ['0123456789', '0123456789', 'package', 'id', '456']],
  ['letters of several bytes', 32, ['用户甲', '用户甲', '云电脑', 'key', '用户甲']],
] as const)('enciphers %s', async (_, size, [user, token, name, id, channel]) => {
  // Two digits make a byte: 16 bytes take the first 32 digits, 32 bytes all 64. The second text
  // has 10+10+7+2+3 = 32 bytes, so padding adds a third block.
  const key = bytes.slice(0, size * 2)
  const cipher = createCipheriv(`aes-${size * 8}-ecb`, Buffer.from(key, 'hex'), null)
  const text = Buffer.concat([cipher.update(user + token + name + id + channel), cipher.final()])
  const expected = createHash('sha1').update(text).digest('hex')
  expect(await generateCToken(user, token, name, id, channel, key)).toBe(expected)
})
