import { type Ref, ref, shallowRef } from 'vue'
import type { Talk } from './talk'
import { useConsultation } from './useConsultation'

/** What stands beside the open conversation: who takes part, what is consulted, what is to do in its project. */
export function useSidePanels(talk: Ref<Talk | undefined>) {
  const panels = ref({ members: true, consulted: false, tasks: false })
  /** The tab that the consulted item is shown on: a new record for every wish, also for the same tab. */
  const consultedTab = shallowRef<{ tab: 0 | 1 }>({ tab: 0 })
  const { consulted, look } = useConsultation(talk)

  async function showConsulted(wanted: boolean) {
    if (!(await look())) return
    consultedTab.value = { tab: 0 }
    const { noteId, serviceMarketId } = consulted.value
    if (wanted || noteId || serviceMarketId) panels.value.consulted = true
  }

  function toggleMembers() {
    panels.value.members = !panels.value.members
    panels.value.consulted = false
  }
  async function toggleConsulted() {
    const wasShown = panels.value.consulted
    panels.value = { members: false, consulted: false, tasks: false }
    if (!wasShown) await showConsulted(true)
  }
  const toggleTasks = () => (panels.value = { members: false, consulted: false, tasks: !panels.value.tasks })

  /** What a card in the conversation is about, whatever the group itself consults. */
  function lookGood(productId?: number, lxuUid?: number) {
    consulted.value = { ...consulted.value, productId, lxuUid }
    showOnTab(0)
  }
  function lookOrder(orderId?: string, lxuUid?: number) {
    consulted.value = { ...consulted.value, orderIdList: orderId ? [orderId] : [], lxuUid }
    showOnTab(1)
  }
  function showOnTab(tab: 0 | 1) {
    consultedTab.value = { tab }
    panels.value.consulted = true
  }

  return {
    panels,
    consulted,
    consultedTab,
    showConsulted,
    toggleMembers,
    toggleConsulted,
    toggleTasks,
    lookGood,
    lookOrder,
  }
}
