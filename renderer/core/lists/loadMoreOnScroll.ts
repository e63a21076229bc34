let lastTrigger = -Infinity

/**
 * Loads more when the scrolling element nears its end. All lists of a page share one clock, so that a hurried scroll
 * does not ask at every event.
 */
export function loadMoreOnScroll(event: Event, more: () => void, interval = 0) {
  const { scrollTop, scrollHeight } = event.target as HTMLElement
  // The time of day may be set back.
  const now = performance.now()
  if (scrollTop + window.innerHeight + 120 < scrollHeight || now - lastTrigger < (interval || 400)) return
  lastTrigger = now
  more()
}
