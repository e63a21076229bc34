import { isTold } from './failing'
import { toast } from './prompts'

/** Tells in a screen's own words that a call failed, unless the user has just read why the service refused it. */
export function toastOnce(type: 'error' | 'warning', message: string) {
  if (!isTold()) toast(type, message)
}
