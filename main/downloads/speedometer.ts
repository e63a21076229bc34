/** Is told what arrives, on all connections, and gives the bytes of the last full second. */
export function speedometer() {
  let since = Date.now()
  let bytes = 0
  let speed = 0
  return (more: number) => {
    bytes += more
    const seconds = (Date.now() - since) / 1000
    if (seconds > 1) {
      speed = Math.round(bytes / seconds)
      since = Date.now()
      bytes = 0
    }
    return speed
  }
}
