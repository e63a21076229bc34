import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

export interface Banner extends Stored {
  scene: string
  sort: number
  coverImageUrl: string
  imageLink: string
}

export const collections = { banners: collection<Banner>() }

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
