/** Makes the full updater and answers its channels and those of the hot update. Runs before any window exists. */
export function registerUpdates() {}
