import { flagBelow } from './below'

/** A field calls `tellUnreadable` while it lacks what was typed last, since that meant nothing there: its form isn't saved without it. */
export const [useUnreadableBelow, tellUnreadable] = flagBelow('fields that could not be read')
