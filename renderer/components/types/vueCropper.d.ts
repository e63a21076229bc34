import type { DefineComponent } from 'vue'

/** Live preview of what is framed; `url` is the address of the whole picture. */
export interface CropPreview {
  url: string
  w: number
  h: number
}

/** What is used of the cropper: its own types don't hold. */
export const VueCropper: DefineComponent<
  {
    img: string
    outputSize?: number
    outputType?: 'png' | 'jpeg' | 'webp'
    full?: boolean
    canMove?: boolean
    canMoveBox?: boolean
    canScale?: boolean
    fixedBox?: boolean
    original?: boolean
    autoCrop?: boolean
    autoCropWidth?: number
    autoCropHeight?: number
    centerBox?: boolean
    high?: boolean
    info?: boolean
    maxImgSize?: number
    mode?: string
    onRealTime?: (preview: CropPreview) => void
  },
  { startCrop: () => void; refresh: () => void; getCropData: (take: (address: string) => void) => void }
>
