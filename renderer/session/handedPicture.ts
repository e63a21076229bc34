/** The picture on its way to the search by picture: to be shown, and a reference that only its sender knows. */
interface HandedPicture {
  fileinfo: string
  result: string
}

const key = 'file_info'

/** Leaves a picture for the search by picture, which this window opens next. */
export const leavePicture = (picture: HandedPicture) => sessionStorage.setItem(key, JSON.stringify(picture))
export const leftPicture = () => JSON.parse(sessionStorage.getItem(key) ?? 'null') as Partial<HandedPicture> | null
