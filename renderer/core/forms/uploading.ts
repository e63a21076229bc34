import { flagBelow } from './below'

/** A field that uploads calls `haveFormWait`: the form above it saves nothing meanwhile. */
export const [useUploadsBelow, haveFormWait] = flagBelow('uploading fields')
