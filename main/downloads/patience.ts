/** A server that sends nothing for so many milliseconds is given up. */
export const longestSilence = 60_000
