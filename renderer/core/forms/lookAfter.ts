import { takeWord } from '@/core/failing'
import { tellFailure } from '@/core/prompts'
import { currentSignIn } from '@/core/request'
import { type ApiResponse, NoAnswer } from '@/core/response'

interface Look<T> {
  /** Gives what the lost answer would have told, if the services did it. Without it, nobody can find that out. */
  look?: () => Promise<ApiResponse<T> | undefined>
  /** Where the user has to look when that can't be found out. */
  unknown?: string
}

/** Makes a call that must not be made twice. Where no answer comes, it looks whether it was carried out. */
export async function lookAfter<T>(call: Promise<ApiResponse<T> | undefined>, { look, unknown }: Look<T> = {}) {
  const signIn = currentSignIn()
  try {
    return await call
  } catch (failure) {
    if (!(failure instanceof NoAnswer)) throw failure
    // Without its sign-in the services tell nothing, or what another user has.
    const found = signIn.aborted ? undefined : await look?.().catch(takeWord)
    if (found) return found
    const unheard = new NoAnswer(unknown)
    // Told here: when the look is refused, or other calls are cut off with this one, its caller is kept silent.
    tellFailure(unheard.message, true)
    throw unheard
  }
}
