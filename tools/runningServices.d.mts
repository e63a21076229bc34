export function runningServices(folder: string): Promise<string | undefined>
export function noteServices(folder: string, origin: string): void

/** Each operation by its name, or by how its path begins. */
export interface Troubles {
  /** Its calls wait so many seconds, or until all are free again. */
  hold: (operation: string, seconds?: number) => Promise<void>
  /** The connection of its next call breaks before anything is done. */
  fail: (operation: string) => Promise<void>
  /** Its next call is refused. */
  refuse: (operation: string) => Promise<void>
  /** Its next call is carried out, and the answer is lost. */
  lose: (operation: string) => Promise<void>
  /** Its answers have numbers as text, and null for what is empty; without an operation, all answers have. */
  vary: (operation?: string) => Promise<void>
  free: () => Promise<void>
}
export function troublesAt(origin: string): Troubles
