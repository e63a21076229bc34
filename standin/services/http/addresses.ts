/** Records name files of this server by this origin, so that its port may change. */
export const here = 'http://here'

const filesOfThisComputer = /https?:\/\/(?:127\.0\.0\.1|localhost)(?::\d+)?(?=\/(?:files|pictures)\/)/g

/** Addresses in a request's text, as records keep them. */
export const incoming = (text: string) => text.replace(filesOfThisComputer, here)

/** Addresses in an answer's text, by the origin that the caller reached. */
export const outgoing = (text: string, origin: string) => text.replaceAll(here, origin)

/** Address of a picture that is drawn when somebody looks at it. */
export const drawn = (path: string) => `${here}/pictures/${path}.svg`
