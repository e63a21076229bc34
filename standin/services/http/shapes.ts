import * as v from 'valibot'

/** Pages send numbers and their texts alike. */
export const number = v.pipe(v.union([v.number(), v.string()]), v.transform(Number), v.finite())
export const id = v.pipe(number, v.safeInteger())
export const text = v.pipe(
  v.union([v.string(), v.number()]),
  v.transform((value) => String(value).trim()),
)
export const filled = v.pipe(text, v.nonEmpty())
export const maybe = <S extends v.GenericSchema>(schema: S) => v.nullish(schema)
/** Body of an operation that reads none. */
export const nothing = v.unknown()
export const ids = v.array(id)
/** A field of a form that may be left out or left empty. */
export const none = <S extends v.GenericSchema>(schema: S) =>
  v.optional(
    v.pipe(
      v.unknown(),
      v.transform((value) => (value === '' || value === null ? undefined : value)),
      v.optional(schema),
    ),
  )
