/** Time as the services write it. */
export const timeText = (time = new Date()) => time.toLocaleString('sv-SE')

export const daysAgo = (days: number) => timeText(new Date(Date.now() - days * 86_400_000))
