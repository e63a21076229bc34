import { computed, watch } from 'vue'
import { toast } from '@/core/prompts'
import { listOf } from '@/core/values/lists'
import { useAccount } from '@/session/account'
import { useChoices } from '@/session/useDictionary'

/**
 * Whether the user's organisation makes scenes for others: it is asked for a service, all others for goods. False until
 * the settings are there. Where the user should know that nobody has named a provider yet, they are told `missing`.
 */
export function useProviders(missing?: string) {
  const settings = useChoices('HX_SERVICE_PERMISSIONS')
  const providers = computed(() => settings.data.value?.find(({ label }) => label === 'HJ_SERVICE_PROVIDER')?.value)
  const { orgId } = useAccount().role ?? {}
  if (missing) {
    const tell = (items?: unknown) => items && !providers.value && toast('error', missing)
    watch(settings.data, tell, { immediate: true })
  }
  const isProvider = computed(() => Boolean(orgId && listOf(providers.value).includes(String(orgId))))
  return { settings, isProvider }
}
