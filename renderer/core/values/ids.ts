/** Services write one id as a number and as its text. As numbers, long ones would be taken for their neighbours. */
export const sameId = (one: unknown, other: unknown) => String(one) === String(other)

/** An id out of a text that names it: a number, as records have it, unless that would round it. */
export const idOf = (text: unknown) => (Number.isSafeInteger(Number(text)) ? Number(text) : text) as number
