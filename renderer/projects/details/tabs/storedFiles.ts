/*
 * Lets the file tabs of a project show, add and remove files. Every change becomes an edit of
 * useOwnEdits, which applies it to the project on screen and to the latest one before store writes
 * that.
 */
import { fileLists, type ProjectFile } from '#contract/records/project'
import { pick } from '@/core/values/pick'
import { updateProjectAttachments } from '@/services/projectApi'
import { isShowFlat } from '@/session/currentProject'
import type { ProjectDetailRecord } from '../../detailsData'
import { saveProject } from '../../editor/projectToSave'
import { type FileList, withFiles, without } from '@/components/files/projectFiles'
import { useOwnEdits } from './useOwnEdits'

/**
 * All file lists are sent, not just the changed one.
 */
const store = (project: ProjectDetailRecord) =>
  isShowFlat(project.id) ? saveProject(project) : updateProjectAttachments(pick(project, ['id', ...fileLists]))

/** The files of an opened project, stored with every change. */
export function useStoredFiles(project: () => ProjectDetailRecord) {
  const edits = useOwnEdits(project, store)
  // The function to can run several times on different states of the list, so it must not alter
  // the array it gets.
  const change = (list: FileList, to: (files: ProjectFile[]) => ProjectFile[], what?: { adds: boolean }) =>
    edits.make((project) => ({ ...project, [list]: to(project[list]) }), what)
  return {
    of: (list: FileList) => edits.project[list],
    storing: () => edits.storing,
    // Marked as adding, so files stay in sight after a refused save; a refused removal is dropped.
    add: (list: FileList, added: ProjectFile[]) => change(list, (files) => withFiles(files, added), { adds: true }),
    remove: (list: FileList, file: ProjectFile) => change(list, (files) => without(files, file)),
  }
}
export type StoredFiles = ReturnType<typeof useStoredFiles>
