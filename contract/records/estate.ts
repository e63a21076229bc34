/** An estate where it is one of several. */
export interface EstateRow {
  houseId: number
  houseName: string
  coverImageUrl: string
  address: string
  /** Names of its house types in one text. */
  houseTypesNames: string
}
