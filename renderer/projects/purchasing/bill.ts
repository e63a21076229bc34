/** What a bill of materials is asked for; without a space or a group, for those of all. */
export interface BillQuestion {
  space?: string
  assistGroup?: string
  productName: string
}

/** The same as the services take it. */
export const asked = <Question extends BillQuestion>(projectId: number, question: Question) => ({
  ...question,
  projectId,
  space: question.space ?? '',
  assistGroup: question.assistGroup ?? '',
})
