import { type FieldKey, importFields } from './importFields'

/** What the preview shows of each product: the three sides stand in one column. */
export const previewColumnOptions = importFields
  .filter(({ key }) => key !== 'width' && key !== 'height')
  .map(({ key, label }): { key: FieldKey | 'size'; label: string } =>
    key === 'length' ? { key: 'size', label: '长宽高(cm)' } : { key, label },
  )

export type PreviewColumn = (typeof previewColumnOptions)[number]['key']
export const allPreviewColumns = previewColumnOptions.map(({ key }) => key)
