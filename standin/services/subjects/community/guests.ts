import { timeText } from '../../times'
import type { World } from '../../world'
import { noteStates, type Note } from './records'

/** Nobody outside can sign up on this computer: guests do so by themselves, a little after an activity is published. */
const patience = 5_000

const isDue = ({ status, campaign, updateTime = '' }: Note) =>
  status === noteStates.published && campaign?.pageViews === 0 && Date.now() - Date.parse(updateTime) > patience

/** Called before anything is shown that guests change. */
export function letGuestsCome({ notes, users, signUps, bonds }: World) {
  for (const note of notes.where(isDue)) {
    const guests = users.where(({ role }) => role === 'INDIVIDUAL_MEMBER').slice(note.id % 7, (note.id % 7) + 6)
    for (const [place, { id: userId }] of guests.entries()) {
      const inviterId = place % 2 ? note.authorId : undefined
      signUps.add({ noteId: note.id, userId, inviterId, createTime: timeText() })
      if (place % 3 === 0) bonds.add({ userId, kind: 'like', of: 'note', target: note.id })
    }
    notes.change(note, { campaign: { ...note.campaign!, pageViews: guests.length * 4 } })
  }
}
