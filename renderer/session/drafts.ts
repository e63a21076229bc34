import { reactive } from 'vue'

const kept = 'drafts'

/** What was typed into conversations and not sent yet, by user and conversation, for as long as the window is open. */
export const drafts = reactive(new Map<string, string>(JSON.parse(sessionStorage.getItem(kept) ?? '[]')))

export const hasDrafts = () => [...drafts.values()].some((text) => text.trim())

// They are stored only while the window is made anew.
sessionStorage.removeItem(kept)
window.addEventListener('pagehide', () => sessionStorage.setItem(kept, JSON.stringify([...drafts])))
