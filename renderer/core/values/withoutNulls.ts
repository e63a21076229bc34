/**
 * Takes out of an answer what is null: for the services that says the same as leaving it out, and defaults hold only
 * for what is missing. Fields that are named stay, since they mean something by it.
 */
export function withoutNulls<T>(answer: T, kept: string[] = []): T {
  if (!answer || typeof answer !== 'object') return answer
  const record = answer as Record<string, unknown>
  for (const name in record) {
    if (record[name] !== null) withoutNulls(record[name], kept)
    // A place in a list says by its number what it stands for.
    else if (!Array.isArray(answer) && !kept.includes(name)) delete record[name]
  }
  return answer
}
