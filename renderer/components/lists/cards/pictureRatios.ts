/** Height of pictures by their width, for as long as the window lives: a page shown again has them at once. */
const ratios = new Map<string, number>()
const asked = new Map<string, Promise<void>>()

const usual = 3 / 4
const patience = 3000

export const ratioOf = (address: string) => ratios.get(address)

/** Finds out how high a picture is. That is known long before it has arrived whole; of a missing one it is guessed. */
export function learnRatio(address: string) {
  const learnt = asked.get(address) ?? look(address)
  asked.set(address, learnt)
  return learnt
}

async function look(address: string) {
  const picture = new Image()
  picture.src = address
  const began = Date.now()
  while (!picture.naturalWidth && !picture.complete && Date.now() - began < patience) {
    await new Promise((done) => setTimeout(done, 30))
  }
  ratios.set(address, picture.naturalWidth ? picture.naturalHeight / picture.naturalWidth : usual)
}
