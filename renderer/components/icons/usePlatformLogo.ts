import { computed } from 'vue'
import { useDictionary } from '@/session/useDictionary'
import logo from './pictures/logo.svg'

/** The platform may have put another logo in place of the workbench's own. */
export function usePlatformLogo() {
  const { data: pictures } = useDictionary('FRONT_DEFAUL')
  return computed(() => pictures.value?.find(({ text }) => text === 'LXU_LOGO')?.value || logo)
}
