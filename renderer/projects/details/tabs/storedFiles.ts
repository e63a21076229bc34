import type { ProjectFile } from '#contract/records/project'
import { changesOf } from '@/core/forms/changes'
import { pick } from '@/core/values/pick'
import { updateProjectAttachments } from '@/services/projectApi'
import { isShowFlat } from '@/session/currentProject'
import type { ProjectDetailRecord } from '../../detailsData'
import { saveProject } from '../../editor/projectToSave'
import { type FileList, withFiles, without } from '@/components/files/projectFiles'
import { useOwnEdits } from './useOwnEdits'

const listsOf = (project: ProjectDetailRecord) => pick(project, ['materialList', 'picList', 'attachmentList'])

/** Projects take a single list: what others add to another one while this is under way stays. */
const store = (project: ProjectDetailRecord, before: ProjectDetailRecord) =>
  isShowFlat(project.id)
    ? saveProject(project, before)
    : updateProjectAttachments({ id: project.id, ...changesOf(listsOf(before), listsOf(project)).fields })

/** The files of an opened project, stored with every change. */
export function useStoredFiles(project: () => ProjectDetailRecord) {
  const edits = useOwnEdits(project, store)
  const change = (list: FileList, to: (files: ProjectFile[]) => ProjectFile[], what?: { adds: boolean }) =>
    edits.make((project) => ({ ...project, [list]: to(project[list] ?? []) }), what)
  return {
    of: (list: FileList) => edits.project[list] ?? [],
    storing: () => edits.storing,
    add: (list: FileList, added: ProjectFile[]) => change(list, (files) => withFiles(files, added), { adds: true }),
    remove: (list: FileList, file: ProjectFile) => change(list, (files) => without(files, file)),
  }
}
export type StoredFiles = ReturnType<typeof useStoredFiles>
