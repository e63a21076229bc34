import { isTest } from '#contract/endpoints'
import { queryClient } from '@/core/queryClient'
import { payload } from '@/core/request'
import { searchContactAddressBook } from '@/services/accountImApi'

/** The platform's account whose assistants help with every new project; it stays with a delivered one. */
export const commonAssistant = () => (isTest(window.desktop.endpoints.is_test) ? 3754 : 3955)

const theirs = () => ({ lxuUid: commonAssistant(), filterType: 'assists' })

/** None when they can't be had: a project can do without. */
export const commonAssistants = () =>
  queryClient
    .fetchQuery({
      queryKey: ['common-assistants'],
      queryFn: async () => (await payload(searchContactAddressBook(theirs()))) ?? [],
      staleTime: 60_000,
    })
    .catch(() => [])
