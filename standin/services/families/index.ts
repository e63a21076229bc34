import type { Conversations } from '../chat/conversations'
import type { Route } from '../http/routes'
import type { World } from '../model/world'

/** Each file of these folders serves the operations of one subject: by default it gives their routes. */
const files = import.meta.glob<(world: World, chats: Conversations) => Route[]>('./*/*.ts', {
  import: 'default',
  eager: true,
})

export const families = Object.values(files)
