/** A record with some fields of another. */
export const pick = <T extends object, K extends keyof T>(record: T, fields: K[]) =>
  Object.fromEntries(fields.map((field) => [field, record[field]])) as Pick<T, K>
