import type { Collection, Stored } from './collection'

/** A collection as a subject declares it. */
export interface Declared<T extends Stored> {
  firstId: number
  /** Never there: it only tells which records the collection holds. */
  record?: T
}

export const collection = <T extends Stored>(firstId = 1): Declared<T> => ({ firstId })

/** The collections that were declared so, by their names. */
export type Collections<All> = {
  readonly [Name in keyof All]: All[Name] extends Declared<infer T> ? Collection<T> : never
}
