/*
 * Checks the tabs that visibleTabs leaves for each kind of viewer and project, in the order of the
 * bar, where 9, 10 and 11 stand between 2 and 3.
 */
import { expect, test } from 'vitest'
import { visibleTabs } from './tabs'

/**
 * This role is judged before project_type 2, so a joined project with a client keeps 8 and 11
 * here.
 */
const advisor = { role: 'SHIZHUANG_GUWEN' } as const

test.each([
  ['an own project with a client', { project_type: 1, hasHome: true }, [1, 2, 9, 10, 3, 4, 5, 6, 7, 8]],
  ['an own project', { project_type: 1 }, [1, 2, 9, 10, 3, 4, 5, 8]],
  ['a joined project with a client', { project_type: 2, hasHome: true }, [1, 2, 9, 10, 3, 4, 5, 6, 7]],
  ['a joined project', { project_type: 2 }, [1, 2, 9, 10, 3, 4, 5]],
  ['the same in the drawer', { project_type: 2, small: true, hasHome: true }, [1, 2, 9, 10, 11, 3, 4, 5, 6, 7]],
  ['a joined show flat', { project_type: 2, tab_type: 2, hasHome: true }, [1, 2, 10, 3, 4, 5]],
  ['a reference scheme', { project_type: 3, hasHome: true }, [2, 3, 4, 5]],
  ['an advisor’s with a client', { ...advisor, project_type: 2, hasHome: true }, [1, 2, 9, 10, 11, 3, 4, 5, 6, 7, 8]],
  ['an advisor’s', { ...advisor, project_type: 1 }, [1, 2, 9, 10, 3, 4, 5, 8]],
  ['an advisor’s reference scheme', { ...advisor, project_type: 3 }, [2, 3, 4, 5]],
] as const)('%s', (_, viewer, tabs) => {
  // Rows that don't mention hasHome count as having no client page, which removes 6 and 7.
  expect(visibleTabs({ hasHome: false, ...viewer })).toEqual(tabs)
})
