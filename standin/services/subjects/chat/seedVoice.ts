/** A short sound, as a recorded message would be: a WAV file of 8,000 bytes a second. */
export function voice(seconds: number) {
  const rate = 8000
  const sound = Buffer.alloc(44 + seconds * rate)
  sound.write('RIFF', 0)
  sound.writeUInt32LE(36 + seconds * rate, 4)
  sound.write('WAVEfmt ', 8)
  sound.writeUInt32LE(16, 16)
  sound.writeUInt16LE(1, 20)
  sound.writeUInt16LE(1, 22)
  sound.writeUInt32LE(rate, 24)
  sound.writeUInt32LE(rate, 28)
  sound.writeUInt16LE(1, 32)
  sound.writeUInt16LE(8, 34)
  sound.write('data', 36)
  sound.writeUInt32LE(seconds * rate, 40)
  for (let at = 0; at < seconds * rate; at++) {
    const second = at / rate
    const pitch = 180 + 60 * Math.sin(second * 9)
    const loudness = 24 * Math.abs(Math.sin(second * 5))
    sound[44 + at] = 128 + Math.round(loudness * Math.sin(2 * Math.PI * pitch * second))
  }
  return sound
}
