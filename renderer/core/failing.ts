/** The call that has failed just now; over as soon as its caller has had the word. */
let failing: { isTold: boolean; timer: ReturnType<typeof setTimeout> } | undefined

/** Whether the user has just read why the service refused: its caller has nothing to add but what is to be done now. */
export const isTold = () => Boolean(failing?.isTold)

/** Gives the caller of a failed call the word. Unless it takes it, `tell` says something general afterwards. */
export const giveWord = (tell: () => void) => haveFailed(false, tell)

/** Its caller has nothing to add: the reason was told, or nobody has to be told anything. */
export const giveNoWord = () => haveFailed(true)

function haveFailed(isTold: boolean, tell?: () => void) {
  const own = {
    isTold,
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

let errors = 0

/** Every error that the user is told of is counted here. */
export function countError() {
  errors++
}

/** Tells whether the user has been told of an error since. */
export function markErrors() {
  const before = errors
  return () => errors > before
}
