import { useQuery } from '@tanstack/vue-query'
import { computed, shallowRef } from 'vue'
import type { DeliveryAddress } from '#contract/records/demand'
import type { Project } from '#contract/records/project'
import { openDialog } from '@/components/dialogs/openDialog'
import { answerOf } from '@/core/answers'
import { sameId } from '@/core/values/ids'
import { CreateAddress } from '@/demands'
import { defaultAddress } from '@/services/projectApi'
import AddressList from './AddressList.vue'

/** Where suppliers shall deliver: to the user's default address, unless they choose another one for this demand. */
export function useDelivery(projectDetail: Project) {
  const own = useQuery({ ...answerOf(defaultAddress), gcTime: 0 })
  const chosen = shallowRef<DeliveryAddress>()
  const take = (address?: DeliveryAddress) => address && (chosen.value = address)
  const address = computed(() => chosen.value ?? own.data.value ?? undefined)
  async function choose() {
    // What is edited there becomes the default, but isn't chosen by that.
    take(address.value)
    const onEdited = (saved: DeliveryAddress) => sameId(saved.id, address.value?.id) && take(saved)
    take(await openDialog(AddressList, { address: address.value, onEdited }))
  }
  return {
    address,
    add: async () => take(await openDialog(CreateAddress, { projectDetail })),
    change: async () => take(await openDialog(CreateAddress, { projectDetail, address: address.value })),
    choose,
  }
}
