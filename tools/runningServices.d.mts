export function runningServices(folder: string): string | undefined
export function noteServices(folder: string, origin: string): void
