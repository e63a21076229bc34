import { session } from 'electron'

/** How long it may take at most, in milliseconds. */
const writeEvery = 1000

/**
 * Pages keep sign-ins and half-filled forms in local storage, which by itself is written down only now and then: a crash
 * would lose the work of up to a minute. Once the application is ready.
 */
export const writeDownStorage = () => void setInterval(() => session.defaultSession.flushStorageData(), writeEvery)
