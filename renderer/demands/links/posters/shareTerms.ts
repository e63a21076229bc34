import { reactive } from 'vue'

/** How long an inquiry is shared, how many quotes it takes, and for what. */
export interface ShareTerms {
  /** Days. */
  efficaciousTime: number
  number: number | ''
  tagId: number | ''
  category: number[]
}

/** Held by the screen that shares: its next inquiry begins with the terms of the last one. */
export const newShareTerms = () => reactive<ShareTerms>({ efficaciousTime: 1, number: 5, tagId: '', category: [] })
