export interface Brand {
  id: number
  brandName: string
}

/** A business district. */
export interface District {
  id: number
  name: string
  /** Address of its logo. */
  avatar?: string
}
