declare module 'upng-js' {
  interface Picture {
    width: number
    height: number
  }
  const UPNG: { decode: (bytes: ArrayBuffer | Buffer) => Picture; toRGBA8: (picture: Picture) => ArrayBuffer[] }
  export default UPNG
}
