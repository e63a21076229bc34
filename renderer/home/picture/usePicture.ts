import { onActivated, onMounted, onScopeDispose, ref } from 'vue'
import { useRoute } from 'vue-router'
import { leftPicture } from '@/session/handedPicture'
import { isSearchable, pictureIn } from '../search/searchPicture'

/** The picture to search by: left by whoever opened the page, pasted, dropped or picked. */
export function usePicture() {
  const route = useRoute()
  const address = ref('')
  let left: string | undefined
  let own = ''

  /** A picture that was left before is not put in place of a newer one of the page's own. */
  function takeLeft() {
    const next = leftPicture()?.fileinfo ?? ''
    if (next !== left) address.value = left = next
  }
  onMounted(takeLeft)
  onActivated(takeLeft)

  async function take(file: File | undefined, pasted = false) {
    if (!file || !(await isSearchable(file, pasted))) return
    URL.revokeObjectURL(own)
    address.value = own = URL.createObjectURL(file)
  }

  const paste = (event: ClipboardEvent) => {
    if (route.name === 'imageSearch') void take(pictureIn(event.clipboardData), true)
  }
  /** Files may be dropped anywhere. The page's own pictures can be dragged, too: those have an address. */
  function drag(event: DragEvent) {
    const { dataTransfer, type, defaultPrevented } = event
    if (defaultPrevented || route.name !== 'imageSearch' || dataTransfer?.types.join() !== 'Files') return
    event.preventDefault()
    if (type === 'drop') void take(dataTransfer.files[0])
  }
  document.addEventListener('paste', paste)
  document.addEventListener('dragover', drag)
  document.addEventListener('drop', drag)
  onScopeDispose(() => {
    document.removeEventListener('paste', paste)
    document.removeEventListener('dragover', drag)
    document.removeEventListener('drop', drag)
    URL.revokeObjectURL(own)
  })

  return { address, take }
}
