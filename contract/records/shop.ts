/** Whom a small shop presents on its home page: 1 designers, 2 construction teams, 3 brands. */
export type RelationType = 1 | 2 | 3

export interface ShopRelation {
  uid: number
  /** Its own id, by which it is removed. */
  bindId: number
  nickname?: string
  portraitImage?: string
  companyNameVirtual?: string
  /** How many works they have published. */
  nodeCount?: number
}

/** Somebody whom a shop may present. */
export interface FoundUser {
  uid: number
  nickname?: string
  phone: string
  avatar?: string
  companyNameVirtual?: string
}
