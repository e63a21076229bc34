/** Whether a search finds one of these texts. It minds neither upper and lower case nor blanks around its words. */
export function mentions(words: string | null | undefined, ...texts: (string | null | undefined)[]) {
  const wanted = (words ?? '').trim().toLowerCase()
  return !wanted || texts.some((text) => text?.toLowerCase().includes(wanted))
}
