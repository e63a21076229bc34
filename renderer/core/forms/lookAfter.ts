import { type ApiResponse, NoAnswer } from '@/core/response'

interface Look<T> {
  /** Gives what the lost answer would have told, if the services did it. */
  look: () => Promise<ApiResponse<T> | undefined>
  /** Where the user has to look when that can't be found out. */
  unknown?: string
}

/** Makes a call that must not be made twice. Where no answer comes, it looks whether it was carried out. */
export async function lookAfter<T>(call: Promise<ApiResponse<T> | undefined>, { look, unknown }: Look<T>) {
  try {
    return await call
  } catch (failure) {
    if (!(failure instanceof NoAnswer)) throw failure
    const found = await look().catch(() => undefined)
    if (found) return found
    throw new NoAnswer(unknown)
  }
}
