/** Attachments of goods lie in one folder of the object storage; their records hold the path below it. */
const folder = () => window.desktop.endpoints.production.attachments

export const attachmentAddress = (path: string) => folder() + path.split('/').map(encodeURIComponent).join('/')

/** As the records hold it: encoded. */
export const attachmentPath = (address: string) => address.replace(folder(), '')
