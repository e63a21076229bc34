/** A number as stored until somebody types: then the text that was typed. */
export type Typed = number | string | undefined
