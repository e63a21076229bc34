import { element, overPage } from './element'
import { onMessage, tell } from './link'

/** The application's windows as tabs of any browser, which opens one only soon after a click. */
export function followTabs() {
  onMessage('go', ({ address }) => (address === location.href ? location.reload() : location.assign(address)))
  onMessage('open', ({ address }) => openTab(address))
  onMessage('leave', () => {
    window.close()
    // Only a tab that a page opened can be closed by one.
    location.replace('about:blank')
  })
}

function openTab(address: string) {
  const tab = window.open(address)
  if (!tab) {
    offer(address)
    return
  }
  const watch = setInterval(() => {
    if (!tab.closed) return
    clearInterval(watch)
    tell({ kind: 'closed', address })
  }, 1000)
}

function offer(address: string) {
  const link = element('aside', { role: 'alert' }, element('p', {}, '点击打开新窗口'))
  const takeAway = overPage(link)
  link.addEventListener('click', () => {
    takeAway()
    openTab(address)
  })
}
