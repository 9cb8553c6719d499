export interface Rule {
  /** `*` stands for any text. */
  path: string
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  /** How many requests it answers; 0 means until it is removed. */
  times?: number
  delay_ms?: number
  status?: number
  body?: unknown
  /** Ends the connection without an answer. */
  drop?: boolean
}

export interface PushMessage {
  title: string
  body: string
  additional_data?: { deeplink?: string }
}

export interface LoggedRequest {
  method: string
  path: string
  query: Record<string, string>
  body: unknown
  status: number
}

export interface Outbox {
  analytics: unknown[]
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
    if (!response.ok) throw new Error(`The switch "${name}" answered ${response.status}: ${text}`)
    return text
  }
  const set = async (name: string, body?: object) => void (await send('POST', name, body))
  const clear = async (name: string) => void (await send('DELETE', name))
  const read = async <T>(name: string) => JSON.parse(await send('GET', name)) as T

  return {
    get url() {
      return getUrl()
    },
    /** The next fitting requests answer as told; the newest rule wins. */
    addRule: (rule: Rule) => set('rules', rule),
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
    outbox: () => read<Outbox>('outbox'),
    reset: () => set('reset'),
  }
}
