import { toast } from '@/core/prompts'

/** What a file must be, and what the user is told when it isn't. */
export interface FileCheck {
  holds: (file: File) => boolean
  text: string | ((file: File) => string)
  type?: 'warning' | 'error'
}

const megabyte = 1_048_576
export const atMost = (megabytes: number) => (file: File) => file.size <= megabytes * megabyte
export const below = (megabytes: number) => (file: File) => file.size < megabytes * megabyte
export const isOfType =
  (...types: string[]) =>
  (file: File) =>
    types.includes(file.type)

/** Goes through the checks in their order; the first that fails is told. */
export function passes(file: File, checks: FileCheck[]) {
  const failed = checks.find(({ holds }) => !holds(file))
  if (failed) toast(failed.type ?? 'error', typeof failed.text === 'string' ? failed.text : failed.text(file))
  return !failed
}
