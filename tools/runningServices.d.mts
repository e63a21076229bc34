export function runningServices(folder: string): Promise<string | undefined>
export function noteServices(folder: string, origin: string): void
