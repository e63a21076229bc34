/*
 * Gives TypeScript callers the types of the plain JavaScript in `runtime.mjs`; `untilWindow`
 * resolves to undefined on success.
 */
import type { ChildProcess } from 'node:child_process'

export function findRuntime(folder?: string): string | undefined
export const hasScreen: boolean
export const forRoot: Record<string, string>
export function withUserData(folder: string): { env: Record<string, string>; args: string[] }
export function untilWindow(runtime: ChildProcess): Promise<string | undefined>
