import { shallowRef } from 'vue'
import { bus } from '@/core/bus'

/** The voice message that is heard, by its address. It plays on when its card is gone, until another one starts. */
export const playing = shallowRef<string>()
let sound: HTMLAudioElement | undefined

bus.on('stopOtherVoiceMessages', (starting) => {
  if (!sound || sound === starting) return
  sound.pause()
  playing.value = undefined
})

/** Plays it from its beginning, also when it is being heard. */
export async function playAudio(address: string) {
  const own = new Audio(address)
  bus.emit('stopOtherVoiceMessages', own)
  sound = own
  const isHeard = () => sound === own
  own.addEventListener('playing', () => isHeard() && (playing.value = address))
  own.addEventListener('ended', () => isHeard() && (playing.value = undefined))
  await own.play().catch(() => undefined)
}
