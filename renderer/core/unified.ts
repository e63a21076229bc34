import { codes, lists, parts, textCodes } from '#contract/records/codes'

type Fields = Record<string, unknown>

/**
 * Has an answer say everything in one way, however its service writes it. `null` says the same as leaving a field out,
 * and default values hold only for what is missing; those that are named stay, since they mean something by it. States
 * and kinds are compared with what the contract says.
 */
export function unified<T>(answer: T, nulls: string[] = []): T {
  if (!answer || typeof answer !== 'object') return answer
  const fields = answer as Fields
  for (const name in fields) {
    const value = fields[name]
    if (typeof value === 'object' && value) unified(value, nulls)
    else if (value === null) dropNull(fields, name, nulls)
    else if (typeof value === 'string' && isNumber(name, value)) fields[name] = Number(value)
    else if (typeof value === 'number' && textCodes.has(name)) fields[name] = String(value)
  }
  return answer
}

/**
 * Longer ones would lose their last digits. Nothing has the id 0: it says that there is none, which its text wouldn't.
 */
const isNumber = (name: string, text: string) =>
  codes.has(name) ? /^-?\d{1,15}(?:\.\d+)?$/.test(text) : text === '0' && /id$/i.test(name)

function dropNull(fields: Fields, name: string, nulls: string[]) {
  // A place in a list says by its number what it stands for.
  if (Array.isArray(fields) || nulls.includes(name)) return
  // They are read by whoever shows them, whether there is anything in them or not.
  if (lists.has(name)) fields[name] = []
  else if (parts.has(name)) fields[name] = {}
  else delete fields[name]
}
