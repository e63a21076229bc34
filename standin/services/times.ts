/** Time as the services write it. */
export const timeText = (time = new Date()) => time.toLocaleString('sv-SE')

/** The same for a moment that pages compare with now: wherever they are, they take it for the time in China. */
export const timeInChina = (time: Date) => time.toLocaleString('sv-SE', { timeZone: 'Asia/Shanghai' })

export const daysAgo = (days: number) => timeText(new Date(Date.now() - days * 86_400_000))
