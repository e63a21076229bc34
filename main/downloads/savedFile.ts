import { existsSync, readdirSync, statSync } from 'node:fs'
import { join, parse } from 'node:path'
import { placeOf } from './arrivingFile'
import { sizeAgrees } from './downloadTask'

/**
 * The file that was saved there, with the size that its record tells. When another one of that name came later, it has got
 * a number.
 */
export function findSaved(path: string, told?: unknown) {
  const { dir } = parse(path)
  const isNumbered = (name: string) => placeOf(join(dir, name.replace(/ \(\d+\)(?=(\.[^.]*)?$)/, ''))) === placeOf(path)
  const others = told && existsSync(dir) ? readdirSync(dir).filter(isNumbered) : []
  return [path, ...others.map((name) => join(dir, name))]
    .map((path) => ({ path, size: statSync(path, { throwIfNoEntry: false })?.size }))
    .find((file): file is { path: string; size: number } => file.size !== undefined && sizeAgrees(told, file.size))
}
