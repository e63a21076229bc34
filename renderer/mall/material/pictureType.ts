const types: Record<string, string | undefined> = {
  jpg: 'jpg',
  jpeg: 'jpg',
  jfif: 'jpg',
  png: 'png',
  gif: 'gif',
  bmp: 'bmp',
}

/** What kind of picture an address ends with; it serves as the extension of a saved file. */
export const pictureType = (address = '') => types[address.split('.').at(-1)!.toLowerCase()] ?? 'unknown'
