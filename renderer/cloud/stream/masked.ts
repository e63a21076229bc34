/** What a stream starts with, without what would let others stream or sign in. */
export const masked = (options: object) =>
  JSON.stringify(options, (name, value: unknown) => {
    if (name === 'c_token' && value) return '******'
    if (name === 'StartAppParams' && typeof value === 'string') return value.replace(/(^|,)pwd:[^,]*/, '$1pwd:******')
    return value
  })
