import type { Route } from '../http/routes'
import type { World } from '../world'
import type { Conversations } from './chat/conversations'

/**
 * Each folder here holds a subject of the platform and is found by itself: records.ts declares its collections, seed.ts
 * lays out what a fresh start finds, and each file that gives a function by default answers operations with its routes.
 */
const files = import.meta.glob<{ default?: (world: World, chats: Conversations) => Route[] }>(
  ['./*/**/*.ts', '!./**/*.test.ts'],
  { eager: true },
)

export const families = Object.values(files).flatMap((file) => file.default ?? [])
