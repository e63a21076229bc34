/** What the messaging service keeps beside the messages themselves. */

/** An entry of the address book. */
export interface ContactEntry {
  lxuUid: number
  avatar: string
  nickName: string
  /** Category label, such as "云助理", or the contact's department. */
  deptName: string
  realName: string
  phone: string
  orgName?: string
}
