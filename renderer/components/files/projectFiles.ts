import type { ProjectFile } from '#contract/records/project'
import { fileNameIn } from '@/core/values/format'
import type { UploadEntry } from '@/core/forms/useUploadList'
import { sameId } from '@/core/values/ids'

/** What projects keep, by the list that holds it. */
export type FileList = 'materialList' | 'attachmentList' | 'picList'
export type FileLists = Record<FileList, ProjectFile[]>

/** The last part of a path on this computer. */
export const lastPart = (path: string) => path.split(/[/\\]/).at(-1)!

/** Only what the services have stored before has an id. */
export const isSame = (one: ProjectFile, other: ProjectFile) =>
  one.id && other.id ? sameId(one.id, other.id) : one.url === other.url && one.name === other.name

export function without(files: ProjectFile[], gone: ProjectFile) {
  const place = files.findIndex((file) => isSame(file, gone))
  return files.filter((_, index) => index !== place)
}

/** Adds files that aren't there yet. */
export const withFiles = (files: ProjectFile[], added: ProjectFile[]) => [
  ...files,
  ...added.filter((file) => !files.some((other) => isSame(file, other))),
]

export const newMaterial = (url: string, name: string): ProjectFile => ({ name, type: 0, url, check: false })

export const newAttachment = ({ url }: Pick<UploadEntry, 'url'>): ProjectFile => ({
  name: fileNameIn(url),
  type: 1,
  url,
  check: false,
})
