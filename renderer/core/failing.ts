/** The call that has failed just now; over as soon as its caller has had the word. */
let failing: { isTold: boolean; timer: ReturnType<typeof setTimeout> } | undefined

/** Whether the user has just read why the service refused: its caller has nothing to add but what is to be done now. */
export const isTold = () => Boolean(failing?.isTold)

/** Gives the caller of a failed call the word. Unless the reason was told, `tell` says something general afterwards. */
export function giveWord(tell?: () => void) {
  const own = {
    isTold: !tell,
    timer: setTimeout(() => {
      if (failing === own) failing = undefined
      tell?.()
    }),
  }
  failing = own
}

/** The caller tells of it in its own words. */
export function takeWord() {
  if (!failing || failing.isTold) return
  clearTimeout(failing.timer)
  failing = undefined
}
