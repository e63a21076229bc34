/**
 * Declares the few calls of `upng-js` that turn PNG bytes into RGBA and back.
 */
declare module 'upng-js' {
  interface Picture {
    width: number
    height: number
  }
  const UPNG: {
    decode: (bytes: ArrayBuffer | Buffer) => Picture
    toRGBA8: (picture: Picture) => ArrayBuffer[]
    encode: (pictures: ArrayBuffer[], width: number, height: number, colours: number) => ArrayBuffer
  }
  export default UPNG
}
