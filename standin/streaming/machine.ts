const { origin } = new URL((document.currentScript as HTMLScriptElement).src)

/** By what right somebody rents. */
interface Access {
  accessKeyId: string
  channelId: string
  packageName: string
  userId: string
  userToken: string
  token: string
}

async function ask<T>(path: string, body?: object) {
  const answer = await fetch(`${origin}/streaming/computers${path}`, {
    ...(body && { method: 'POST', body: JSON.stringify(body), headers: { 'content-type': 'application/json' } }),
  })
  const { code, message, data } = (await answer.json()) as { code: number; message: string; data: T }
  if (code !== 200) throw new Error(message)
  return data
}

/** Rented machines, which the local services keep. */
export const rent = {
  running: (userId: string) => ask<{ cid: string }[]>(`?userId=${encodeURIComponent(userId)}`),
  end: (cid: string, who: Access) => ask<void>(`/${cid}/end`, who),

  async start(who: Access, { playingtime, noInputTimeout }: { playingtime: number; noInputTimeout: number }) {
    const { cid } = await ask<{ cid: string }>('', { ...who, playingtime, noInputTimeout })
    return {
      cid,
      /** Milliseconds of paid time that are left; 0 when it has ended, however it did. */
      left: async (used: boolean) => (await ask<{ left: number }>(`/${cid}/state`, { used })).left,
      end: () => rent.end(cid, who),
    }
  },
}

export type Machine = Awaited<ReturnType<typeof rent.start>>
