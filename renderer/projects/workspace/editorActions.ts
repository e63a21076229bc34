import { isScheme } from '../isScheme'
import type { EditedProject } from './editedProject'
import type { WorkspaceKind } from './kinds'

export type EditorAction = 'open' | 'publish' | 'draft' | 'remove' | 'copy' | 'close' | 'update'

interface Editor extends Pick<WorkspaceKind, 'joined' | 'plain'> {
  project: Pick<EditedProject, 'id' | 'status' | 'code'>
  /** It belongs to the signed-in user. */
  isPublisher: boolean
  /** Whoever opened the workspace wants projects published at once. */
  noDrafts?: boolean
}

/** What can be done with the project in the editor, in the order of the buttons. */
export function editorActions({ project, joined, plain, isPublisher, noDrafts }: Editor): EditorAction[] {
  const { id, status } = project
  const [isDraft, isRunning, isClosed] = [status === 0, status === 1, status === 2]
  const whole = plain || !isScheme(project)
  const shown: Record<EditorAction, boolean> = {
    open: isRunning && !plain,
    publish: isDraft && !joined,
    draft: isDraft && !joined && !noDrafts,
    remove: Boolean(id) && !joined && (plain || isPublisher),
    copy: !isDraft && !joined && whole,
    close: isRunning && !joined && whole,
    update: !isDraft && !isClosed,
  }
  return (Object.keys(shown) as EditorAction[]).filter((action) => shown[action])
}
