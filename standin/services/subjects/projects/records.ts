import type { Project, ProjectTask } from '#contract/records/project'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'
import type { MaterialSale } from '../finance/records'
import type { Derived, Owned } from './owned'

export interface ProjectRecord extends Omit<Project, Derived>, Owned {
  /** Who made it for the owner. */
  makerId?: number
  originallyProjectId?: number
  /** The project whose reference scheme it is. */
  parentId?: number
  /** Who leads its team in the companion client. */
  teamAdminId?: number
}

/** The project that a user works on; the id is the user's. */
interface Selection extends Stored {
  projectId: number
  /** 1 own, 2 joined, 3 a show flat. */
  type: number
}

/** A launch id that was handed out. */
interface Launch extends Stored {
  projectId: number
  userId: number
}

/** Materials of a project that have to be paid within half an hour, at the prices of its beginning. */
export interface PreOrder extends Stored {
  projectId: number
  /** Who means to pay. */
  userId: number
  items: MaterialSale['items']
  createdAt: number
  status: 'waiting' | 'paid' | 'cancelled'
}

interface StoredTask extends ProjectTask, Stored {
  projectId: number
}

/** Ids above it are show flats'. */
export const lastProjectId = 1_000_000

export const collections = {
  projects: collection<ProjectRecord>(10_001),
  selected: collection<Selection>(),
  launches: collection<Launch>(),
  tasks: collection<StoredTask>(),
  preOrders: collection<PreOrder>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
