import type { z } from 'zod'
import type { LoggedRequest } from '@dev/services/control/requestLog'
import type { ruleSchema } from '@dev/services/control/rules'
import type { World } from '@dev/services/world'

export interface PushMessage {
  title: string
  body: string
  additional_data?: { deeplink?: string }
}

export type Switches = ReturnType<typeof createSwitches>

/** The switches of the local services at `getUrl()`, for tests and journeys. */
export function createSwitches(getUrl: () => string) {
  async function send(method: string, name: string, body?: object) {
    const response = await fetch(`${getUrl()}/control/${name}`, {
      method,
      headers: { 'Content-Type': 'application/json' },
      body: method === 'GET' ? undefined : JSON.stringify(body ?? {}),
    })
    const text = await response.text()
    if (!response.ok)
      throw new Error(`The switch "${name}" responded with ${response.status}: ${text}`)
    return text
  }
  const set = async (name: string, body?: object) => void (await send('POST', name, body))
  const clear = async (name: string) => void (await send('DELETE', name))
  const read = async <T>(name: string) => JSON.parse(await send('GET', name)) as T

  return {
    get url() {
      return getUrl()
    },
    /** Overrides the response of the next matching requests; the newest rule wins. */
    addRule: (rule: z.input<typeof ruleSchema>) => set('rules', rule),
    clearRules: () => clear('rules'),
    /** Drops every connection, while the device still believes it is online. */
    setOffline: (on: boolean) => set('offline', { on }),
    expireTokens: (userId: number) => set('expire', { user_id: userId }),
    setShortAudio: (on: boolean) => set('media', { short_audio: on }),
    push: (message: PushMessage) => set('push', message),
    /** The requests so far, in order; with `pathPart`, those whose path contains it. */
    async requests(pathPart = '') {
      const all = await read<LoggedRequest[]>('requests')
      return all.filter(({ path }) => path.includes(pathPart))
    },
    clearRequests: () => clear('requests'),
    outbox: () => read<World['outbox']>('outbox'),
    reset: () => set('reset'),
  }
}
