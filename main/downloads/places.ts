import { dirname, join, resolve } from 'node:path'
import { app } from 'electron'
import { freePath } from './arrivingFile'
import { isPlainName } from './fileNames'

interface Place {
  folder: string
  /** Holds nothing but this file, from this address alone. A newer one takes the place of an older one. */
  only?: { name: string; url: string }
}

/**
 * Where pages may have files saved without a dialog. Whoever knows such places names them here: a page itself can't, since
 * a script that got into one would then reach every file of the user.
 */
const known: (() => Place[])[] = [() => [{ folder: app.getPath('downloads') }]]

export const nameSavingPlaces = (places: () => Place[]) => void known.push(places)

const placesAt = (folder: string) =>
  known.flatMap((places) => places()).filter((place) => resolve(place.folder) === resolve(folder))

export const isKnownFolder = (folder: string) => folder !== '' && placesAt(folder).length > 0

/** Whether files of any name may come there. */
export const isOpenFolder = (folder: string) => isKnownFolder(folder) && placesAt(folder).every(({ only }) => !only)

/** Whether a file lies in a folder that holds nothing but one. */
export const isOnlyOne = (path: string) => placesAt(dirname(path)).some(({ only }) => only)

/** Why a file can't be saved where the user chose. */
export const refusedPlace = (path: string) => (isOnlyOne(path) ? '该文件夹用于安装软件，请选择其他文件夹' : undefined)

/** The path for a file that a page wants in a folder, where that may be. Nothing else is overwritten there. */
export function savingPath(folder: string, name: string, url: string) {
  if (!isPlainName(name)) return undefined
  const path = join(folder, name)
  if (isOpenFolder(folder)) return freePath(path)
  return placesAt(folder).some(({ only }) => only?.name === name && only.url === url) ? path : undefined
}
