/** An address of a user's address book. The ids are codes of regions. */
export interface DeliveryAddress {
  id: number
  province: string
  city: string
  district: string
  provinceId: number
  cityId: number
  districtId: number
  /** Street, building and room. */
  detail: string
  realName: string
  phone: string
}
