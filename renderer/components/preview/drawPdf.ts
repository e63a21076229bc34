/** The browser's own viewer. It needs the right type, which stored files often lack. */
export async function draw(file: Blob, box: HTMLElement) {
  const url = URL.createObjectURL(new Blob([file], { type: 'application/pdf' }))
  const viewer = document.createElement('embed')
  Object.assign(viewer, { type: 'application/pdf', src: url })
  viewer.style.cssText = 'display: block; width: 100%; height: 100%'
  const band = document.createElement('div')
  band.style.cssText = 'position: absolute; top: 0; width: 100%; height: 56px; background: #383838'
  box.append(viewer, band)
}
