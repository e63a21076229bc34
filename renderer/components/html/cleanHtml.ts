import DOMPurify from 'dompurify'

const cleaner = DOMPurify()
cleaner.addHook('afterSanitizeAttributes', (element) => {
  if (element.tagName !== 'A') return
  element.setAttribute('target', '_blank')
  element.setAttribute('rel', 'noopener noreferrer')
})

/** HTML from outside, without anything that runs or asks for input. Its links open outside the window. */
export const cleanHtml = (html: string) =>
  cleaner.sanitize(html, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'input', 'button', 'select', 'textarea'],
  })
