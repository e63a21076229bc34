/** How long ago something may have been put on sale, by the numbers that the services know. */
export const releasePeriods = [
  { id: 1, name: '今日上架' },
  { id: 2, name: '本周上架' },
  { id: 3, name: '本月上架' },
]
