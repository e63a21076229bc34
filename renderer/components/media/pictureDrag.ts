import type { ObjectDirective } from 'vue'
import './pictureDrag.css'

/** Within the element only pictures can be dragged; a copy of half their size follows the pointer. */
export const vPictureDrag: ObjectDirective<HTMLElement> = {
  mounted(area) {
    let copy: HTMLImageElement | undefined

    area.addEventListener('dragstart', (event) => {
      const picture = event.target
      // What is put in order by dragging, such as the pictures of a form, minds itself.
      if (picture instanceof Element && picture.parentElement?.closest('[draggable=true]')) return
      if (!(picture instanceof HTMLImageElement)) {
        event.preventDefault()
        return
      }
      copy = new Image(picture.clientWidth, picture.clientHeight)
      copy.className = 'dragged-picture'
      copy.src = picture.currentSrc
      copy.style.objectFit = getComputedStyle(picture).objectFit
      event.dataTransfer!.effectAllowed = 'move'
      // Takes the browser's own image out of sight.
      event.dataTransfer!.setDragImage(picture, 11111110, 10)
    })
    area.addEventListener('drag', ({ clientX, clientY }) => {
      // The last event before the release tells no place.
      if (!copy || (!clientX && !clientY)) return
      copy.style.translate = `${clientX - copy.width / 2}px ${clientY - copy.height / 2}px`
      document.body.append(copy)
    })
    area.addEventListener('dragover', (event) => copy && event.preventDefault())
    const release = () => {
      copy?.remove()
      copy = undefined
    }
    area.addEventListener('drop', release)
    area.addEventListener('dragend', release)
  },
}
