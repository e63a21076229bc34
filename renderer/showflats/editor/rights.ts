/**
 * Where an editor was opened from: -1 something new, 0 to 4 the user's own show flats of that status, 2.1 the market,
 * 3.1 the downloaded ones, 4.1 the review, 10 those that the user takes part in.
 */
export type EditorMode = -1 | 0 | 1 | 2 | 2.1 | 3 | 3.1 | 4 | 4.1 | 10

export type FlatAction =
  'remove' | 'copy' | 'submit' | 'update' | 'draft' | 'publish' | 'create' | 'submitAgain' | 'review'

export const actionNames: Record<FlatAction, string> = {
  remove: '删除',
  copy: '复制',
  submit: '提交审核',
  update: '更新',
  draft: '保存草稿',
  publish: '发布项目',
  create: '确定创建',
  submitAgain: '再次提审',
  review: '审核',
}

const offered: Partial<Record<EditorMode, FlatAction[]>> = {
  [-1]: ['draft', 'create'],
  0: ['remove', 'draft', 'publish'],
  1: ['remove', 'copy', 'submit', 'update'],
  4: ['remove', 'copy', 'update', 'submitAgain'],
  4.1: ['review'],
  10: ['update'],
}
const readOnly: EditorMode[] = [2, 2.1, 3, 4.1]

/** What can be done with a show flat: by where it was opened, its own status, and whether its review is still open. */
export function editorRights(mode: EditorMode, { status = 0, decided = false } = {}) {
  const isForeign = mode === 2.1 || mode === 4.1
  return {
    readOnly: readOnly.includes(mode),
    actions: decided ? [] : (offered[mode] ?? []),
    /** In the companion client. */
    mayOpen: mode === 4.1 || (mode !== 2.1 && (status === 2 || status === 3)),
    showsStatus: !isForeign && status >= 2,
    /** Estate and house type are told, not chosen. */
    placeIsFixed: isForeign,
    /** Collaborators don't choose other ones. */
    mayChooseMembers: mode !== 10,
  }
}
