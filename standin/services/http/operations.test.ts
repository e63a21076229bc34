// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import type { Operation } from '@/core/operation'
import { operations } from './operations'

vi.mock('@/core/prompts')

const modules = import.meta.glob<object>('../../../renderer/services/*Api.ts', { eager: true })

test('the text of the declarations gives every operation that pages can ask for', () => {
  const declared = Object.values(modules)
    .flatMap((module) => Object.values(module) as Operation<unknown, unknown[]>[])
    .flatMap(({ declaration }) => declaration ?? [])
    .map(({ method, base, path }) => `${method} ${base === 'recharge_url' ? '/api' : ''}${path.split('?')[0]}`)
  const read = operations.map(({ method, path }) => `${method} ${path}`)
  expect([...new Set(read)].toSorted()).toEqual([...new Set(declared)].toSorted())
})
