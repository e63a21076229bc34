/**
 * Draws a slowly turning wire house on a canvas, with a clock, a name and the typed text.
 * Listeners on the window and sharpen only change shared variables, and draw reads these anew in
 * each frame before it asks for the next one. This goes on until remove cancels the frame and puts
 * a note in the canvas's place.
 */
type Point = [x: number, y: number, z: number]

/** Corners of a house, and which of them are joined. */
const corners: Point[] = [
  ...([-1, 1].flatMap((z) => [-1.4, 1.4].flatMap((x) => [-0.8, 0.5].map((y) => [x, y, z]))) as Point[]),
  [0, 1.3, -1],
  [0, 1.3, 1],
]
/**
 * Numbers are places in corners, so its order matters: z changes slowest and y fastest, which
 * makes 0 and 1 the bottom and top of one wall edge. 8 and 9 are the ends of the ridge.
 */
const edges = [
  [0, 1], [2, 3], [4, 5], [6, 7], [0, 2], [4, 6], [0, 4], [2, 6], [1, 5], [3, 7],
  [1, 8], [3, 8], [5, 9], [7, 9], [8, 9],
] as const // prettier-ignore

/** A moving picture of what a rented machine would show. The mouse turns it, and what is typed appears in it. */
export function showPicture(stage: HTMLElement, name: string) {
  const canvas = document.createElement('canvas')
  canvas.style.cssText = 'display: block; width: 100%; height: 100%'
  canvas.tabIndex = 0
  stage.replaceChildren(canvas)
  const pen = canvas.getContext('2d')!
  const listening = new AbortController()
  let pointer = { x: 0.5, y: 0.5 }
  let typed = ''
  let sharpness = 1
  let used = false
  let frame = 0

  // One signal serves both listeners, so a single abort in remove takes them off the window.
  const hear = <E extends 'mousemove' | 'keydown'>(event: E, act: (event: WindowEventMap[E]) => void) =>
    window.addEventListener(event, (heard) => ((used = true), act(heard)), { signal: listening.signal })
  hear('mousemove', ({ clientX, clientY }) => (pointer = { x: clientX / innerWidth, y: clientY / innerHeight }))
  hear('keydown', ({ key }) => {
    // Named keys such as Shift or Enter are longer than one character and are left out. The last
    // 40 characters are kept.
    if (key === 'Backspace') typed = typed.slice(0, -1)
    else if (key.length === 1) typed = (typed + key).slice(-40)
  })

  function draw(time: number) {
    // Setting the size clears the canvas and resets its pen, so colours, line width and font are
    // set again in each frame. The style stretches the result: at sharpness 0.35 a stage 1000 wide
    // is drawn with 350 pixels and looks coarse.
    const width = (canvas.width = Math.round(stage.clientWidth * sharpness))
    const height = (canvas.height = Math.round(stage.clientHeight * sharpness))
    const sky = pen.createLinearGradient(0, 0, 0, height)
    sky.addColorStop(0, '#0b3d4a')
    sky.addColorStop(1, '#0f7f78')
    pen.fillStyle = sky
    pen.fillRect(0, 0, width, height)

    const turn = time / 4000 + pointer.x * 4
    const tilt = (pointer.y - 0.5) * 0.8
    const seen = corners.map(([x, y, z]) => {
      const [across, deep] = [x * Math.cos(turn) - z * Math.sin(turn), x * Math.sin(turn) + z * Math.cos(turn)]
      // Nearer corners are drawn larger. No corner is more than about 1.72 from the axis, so the
      // divisor stays above 3 and can't reach zero.
      const scale = (height * 0.9) / (5 + deep)
      return [width / 2 + across * scale, height / 2 - (y * Math.cos(tilt) - deep * Math.sin(tilt)) * scale] as const
    })
    pen.strokeStyle = '#9ff0e0'
    pen.lineWidth = height / 300
    pen.beginPath()
    for (const [from, to] of edges) {
      pen.moveTo(...seen[from]!)
      pen.lineTo(...seen[to]!)
    }
    pen.stroke()

    pen.fillStyle = '#fff'
    pen.font = `${height / 36}px sans-serif`
    pen.fillText(`${new Date().toLocaleTimeString('zh-CN')}  ${name}`, height / 30, height / 18)
    pen.fillText(`> ${typed}${time % 1000 < 500 ? '_' : ''}`, height / 30, height * 0.96)
    frame = requestAnimationFrame(draw)
  }
  draw(performance.now())

  return {
    /** Whether somebody worked on it since this was last asked. */
    used() {
      // Reading clears the mark, so each answer covers only the time since the last one.
      const was = used
      used = false
      return was
    },
    sharpen: (to: number) => void (sharpness = to),
    remove() {
      cancelAnimationFrame(frame)
      listening.abort()
      const note = document.createElement('p')
      note.style.cssText = 'margin: 0; padding-top: 45vh; color: #fff; text-align: center'
      note.textContent = '云电脑已停止运行'
      canvas.replaceWith(note)
    },
  }
}
