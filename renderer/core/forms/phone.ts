/** A phone number as it is stored: "+86 138-0013-8000" is pasted from address books, with marks that nobody sees. */
export const phoneIn = (text: string) => text.replace(/[\s\p{Pd}\p{Cf}]/gu, '').replace(/^\+86/, '')

export const phoneLimit = 11

export const phoneRules = (missing: string) => [
  { required: true, message: missing, trigger: 'blur' },
  { max: phoneLimit, message: `号码不能超过${phoneLimit}位`, trigger: 'change' },
]
