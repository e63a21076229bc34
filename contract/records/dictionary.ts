/** An entry of one of the platform's dictionaries: default pictures, categories, settings of the cloud PC. */
export interface DictItem {
  label: string
  value: string
  text?: string
  /** The label again, as the admin service has it. */
  title?: string
}
