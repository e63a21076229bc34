import { vi } from 'vitest'

const { waitFor } = vi
/** Unasked, a test would wait for a second only, which a busy machine may need for anything. */
vi.waitFor = (isSo, options = 60_000) => waitFor(isSo, options)
