/** A price as its quote has it; nothing where there is none. */
export const yuan = (price?: number | string | null) => (price || price === 0 ? `¥${price}` : '')
