/** The name of a tab with the number of rows behind it, as soon as that is known. */
export const counted = (label: string, total?: number) => (total === undefined ? label : `${label}(${total})`)
