/** What a stream starts with, without what would let others stream or sign in. */
export const masked = (record: object) =>
  JSON.stringify(record, (name, value: unknown) => {
    if (typeof value !== 'string') return value
    if (/(token|_ACCESSKEY)$/.test(name)) return '******'
    // In the window's address and in the provider's options.
    return /^startAppParams$/i.test(name) ? value.replace(/(^|,)pwd:[^,]*/, '$1pwd:******') : value
  })
