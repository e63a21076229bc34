import { computed } from 'vue'
import { useDictionary } from '@/session/useDictionary'
import ownLogo from './pictures/logo.svg'

/** The platform may have put another logo in place of the workbench's own, and another small one. */
export function usePlatformLogo(name: 'LXU_LOGO' | 'LXU_ICON' = 'LXU_LOGO') {
  const { data: pictures } = useDictionary('FRONT_DEFAUL')
  return computed(() => pictures.value?.find(({ text }) => text === name)?.value || ownLogo)
}
