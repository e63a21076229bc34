import { platform } from '@/core/platform'
import { queryClient } from '@/core/queryClient'
import { payload } from '@/core/request'
import { searchContactAddressBook } from '@/services/accountImApi'

/** The assistants who help with every new project and stay with a delivered one. A project can do without them. */
export const commonAssistants = () =>
  queryClient
    .fetchQuery({
      queryKey: ['common-assistants'],
      queryFn: async () => {
        const theirs = { lxuUid: platform().commonAssistant, filterType: 'assists' }
        return (await payload(searchContactAddressBook(theirs))) ?? []
      },
      staleTime: 60_000,
    })
    .catch(() => [])
