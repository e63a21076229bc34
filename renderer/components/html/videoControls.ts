import { VideoPlay } from '@element-plus/icons-vue'
import { h, render } from 'vue'

/** Gives the videos of a running text a play sign over them while they pause, and a button that shows them large. */
export function controlVideos(
  text: HTMLElement,
  { muted, enlarge }: { muted: boolean; enlarge: (video: { url: string }) => void },
) {
  for (const video of text.querySelectorAll('video')) {
    video.loop = true
    video.muted = muted

    const wrapper = document.createElement('div')
    wrapper.className = 'video-wrapper'
    // A share of the text's width: within the wrapper it would be one of its own.
    const share = video.getAttribute('width')
    if (share?.endsWith('%')) {
      wrapper.style.width = share
      video.setAttribute('width', '100%')
    }
    video.replaceWith(wrapper)

    const toggle = () => (video.paused ? video.play() : video.pause())
    const paused = button('video-pause-btn', toggle)
    paused.setAttribute('aria-label', '播放')
    render(h(VideoPlay, { style: 'width: 25px' }), paused)
    const large = button('video-fullscreen-btn', () => {
      video.pause()
      enlarge({ url: video.src || (video.querySelector('source')?.src ?? '') })
    })
    large.textContent = '⛶ 全屏'

    video.addEventListener('click', (event) => {
      // The browser's own controls would take it back.
      event.preventDefault()
      void toggle()
    })
    if (muted) video.addEventListener('dblclick', () => (video.muted = !video.muted))
    video.addEventListener('play', () => (paused.hidden = true))
    video.addEventListener('pause', () => (paused.hidden = false))
    wrapper.append(video, paused, large)
  }
}

function button(className: string, press: () => unknown) {
  const element = document.createElement('button')
  element.type = 'button'
  element.className = className
  element.addEventListener('click', press)
  return element
}
