/*
 * Checks which actions detailActions offers and also their order, since the names are joined into
 * one text before they are compared.
 */
import { expect, test } from 'vitest'
import { detailActions } from './detailActions'

const own = { project_type: 1, delivery: false } as const
/**
 * Differs from own only in delivery: for a waiting project that turns 'edit copy close' into
 * 'deliver edit'.
 */
const forOthers = { project_type: 1, delivery: true } as const

test.each([
  ['a draft', { status: 0 }, own, 'publish edit remove'],
  ['a project in progress', { status: 1 }, own, 'edit remove copy close'],
  ['a closed project', { status: 2 }, own, 'remove copy'],
  ['a project that waits for its delivery', { status: 1, deliveryStatus: 0 }, own, 'edit copy close'],
  ['a project to deliver, among those made for others', { status: 1, deliveryStatus: 0 }, forOthers, 'deliver edit'],
  ['the copy of a delivered one', { status: 1, deliveryStatus: 2 }, forOthers, 'edit remove copy close'],
  ['a joined project', { status: 1 }, { project_type: 2, delivery: false }, 'edit'],
  ['a project in a manager’s drawer', { status: 1 }, { project_type: 2, small: true, delivery: false }, ''],
] as const)('%s', (_, project, opened, actions) => {
  // The null comes first, so a row's own deliveryStatus replaces it.
  expect(detailActions({ deliveryStatus: null, ...project }, opened).join(' ')).toBe(actions)
})
