/*
 * Pins down which actions `editorActions` offers, and in which order, as ownership, status, code
 * and the flags of the list vary around one base project.
 */
import { expect, test } from 'vitest'
import { editorActions } from './editorActions'

const own = { isPublisher: true, project: { id: 5, code: 'LX-5', status: 1 } }
const draft = { ...own.project, status: 0 }
const closed = { ...own.project, status: 2 }
/**
 * Only the further number in its code sets it apart from `own`, and that alone costs it copy and
 * close.
 */
const scheme = { ...own.project, code: 'LX-5-1' }
test.each([
  ['a running project', own, 'open remove copy close update'],
  ['somebody else’s', { ...own, isPublisher: false }, 'open copy close update'],
  ['a reference scheme', { ...own, project: scheme }, 'open remove update'],
  ['a draft', { ...own, project: draft }, 'publish draft remove'],
  ['a closed one', { ...own, project: closed }, 'remove copy'],
  ['a new one', { ...own, project: { ...draft, id: null } }, 'publish draft'],
  ['a joined one', { ...own, joined: true }, 'open update'],
  ['a joined one that is closed', { ...own, joined: true, project: closed }, ''],
  ['one of the plain list', { ...own, plain: true, isPublisher: false }, 'remove copy close update'],
  ['a draft where there are none', { ...own, plain: true, noDrafts: true, project: draft }, 'publish remove'],
])('the editor of %s offers its actions', (_, editor, actions) => {
  // Joined to one string, the order counts too, and an editor without actions gives ''.
  expect(editorActions(editor).join(' ')).toBe(actions)
})
