/** A server that sends nothing for so many milliseconds is given up. */
export const longestSilence = 60_000

/** A file that another program has open is given up after so many. */
export const longestHold = 10_000

/** What a page would rather know, but can do without, is given up after so many. */
export const shortWait = 3000
