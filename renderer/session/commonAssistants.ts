import { answerOf } from '@/core/answers'
import { platform } from '@/core/platform'
import { freshFor, queryClient } from '@/core/queryClient'
import { searchContactAddressBook } from '@/services/accountImApi'

/** The assistants who help with every new project and stay with a delivered one. A project can do without them. */
export async function commonAssistants() {
  const theirs = { lxuUid: platform().commonAssistant, filterType: 'assists' }
  const answer = { ...answerOf(searchContactAddressBook, theirs), staleTime: freshFor(60_000) }
  return (await queryClient.fetchQuery(answer).catch(() => undefined)) ?? []
}
