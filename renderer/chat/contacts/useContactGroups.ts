import { computed } from 'vue'
import { useAnswer } from '@/core/answers'
import { mainCate } from '@/services/accountImApi'

const codes = {
  全部: '',
  云助理: 'assists',
  个人会员: 'individualMember',
  设计师: 'designer',
  生活达人: 'kol',
  产品客服: 'customerService',
}

/** Categories of the address book, by the codes that the services give them. */
export function useContactGroups(labels: (keyof typeof codes)[]) {
  const categories = useAnswer(mainCate)
  return computed(() => labels.map((label) => ({ label, value: categories.data.value?.[label] ?? codes[label] })))
}
