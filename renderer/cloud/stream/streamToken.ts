/**
 * Proves to the streaming provider that who streams knows the platform's access key: AES in ECB mode over user, application
 * and channel, hashed with SHA-1. Browsers have the hash, and the cipher in other modes and not for every size of key.
 */
export async function generateCToken(
  userId: string,
  userToken: string,
  packageName: string,
  accessKeyId: string,
  channelId: string,
  accessKey: string,
) {
  const text = new TextEncoder().encode(userId + userToken + packageName + accessKeyId + channelId)
  const key = Uint8Array.from(accessKey.match(/../g) ?? [], (digits) => parseInt(digits, 16))
  return hexadecimal(await crypto.subtle.digest('SHA-1', encipher(padded(text), key)))
}

const hexadecimal = (bytes: ArrayBuffer) =>
  Array.from(new Uint8Array(bytes), (byte) => byte.toString(16).padStart(2, '0')).join('')

/** Fills the last block with as many bytes as it lacks, each telling how many; a full block is followed by another. */
function padded(text: Uint8Array) {
  const missing = 16 - (text.length % 16)
  const whole = new Uint8Array(text.length + missing).fill(missing)
  whole.set(text)
  return whole
}

const rotated = (byte: number, by: number) => ((byte << by) | (byte >> (8 - by))) & 0xff
const doubled = (byte: number) => ((byte << 1) ^ (byte & 0x80 ? 0x11b : 0)) & 0xff

/** What the cipher puts in the place of each byte: its inverse, mixed with turns of itself. */
const substitutes = new Uint8Array(256)
substitutes[0] = 0x63
for (let power = 1, inverse = 1, first = true; first || power !== 1; first = false) {
  power ^= doubled(power)
  for (const shift of [1, 2, 4]) inverse ^= (inverse << shift) & 0xff
  if (inverse & 0x80) inverse ^= 0x09
  substitutes[power] = [1, 2, 3, 4].reduce((mixed, by) => mixed ^ rotated(inverse, by), inverse) ^ 0x63
}

/** The key of every round, one after the other. */
function roundKeys(key: Uint8Array) {
  const keys = new Uint8Array((key.length + 28) * 4)
  keys.set(key)
  for (let place = key.length, constant = 1; place < keys.length; place += 4) {
    let word = [...keys.subarray(place - 4, place)]
    if (place % key.length === 0) {
      word = [...word.slice(1), word[0]!].map((byte) => substitutes[byte]!)
      word[0]! ^= constant
      constant = doubled(constant)
    } else if (key.length > 24 && place % key.length === 16) word = word.map((byte) => substitutes[byte]!)
    word.forEach((byte, index) => (keys[place + index] = keys[place + index - key.length]! ^ byte))
  }
  return keys
}

function encipher(text: Uint8Array, key: Uint8Array) {
  const keys = roundKeys(key)
  const last = keys.length / 16 - 1
  const cipher = new Uint8Array(text.length)
  for (let start = 0; start < text.length; start += 16) {
    let block = text.slice(start, start + 16).map((byte, index) => byte ^ keys[index]!)
    for (let round = 1; round <= last; round++) {
      const shifted = block.map((_, index) => substitutes[block[(index * 5) % 16]!]!)
      const mixed = round === last ? shifted : shifted.map((_, index) => mixedByte(shifted, index))
      block = mixed.map((byte, index) => byte ^ keys[round * 16 + index]!)
    }
    cipher.set(block, start)
  }
  return cipher
}

function mixedByte(block: Uint8Array, index: number) {
  const column = index - (index % 4)
  const at = (offset: number) => block[column + ((index + offset) % 4)]!
  return doubled(at(0) ^ at(1)) ^ at(1) ^ at(2) ^ at(3)
}
