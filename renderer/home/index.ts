import { notBuiltYet } from '@/components/states/notBuiltYet'

/** The search bar of the libraries. It tells what to search for; `searchAll` means everywhere, whatever is chosen. */
export const LXUsearch = notBuiltYet<{
  modelValue: string
  /** Pictures are taken, too: they lead to the search by picture. */
  pictures?: boolean
  placeholder?: string
  isMaterial?: boolean
  /** A way back, and its text. */
  back?: { text: string; callback: () => unknown }
  'onUpdate:modelValue'?: (keyword: string) => unknown
  onSearch?: () => unknown
  onSearchAll?: () => unknown
}>('搜索')

/** Finds goods that look like the picture at hand. */
export const PictureSearch = notBuiltYet<{ isMat?: boolean; materialIsMat?: boolean }>('以图搜图')
