import { config } from '@/config'

import { OutsideError, requestOutside } from '../outside/requestOutside'
import { storage } from '../storage/storage'
import { followMessageStream } from './messageStream'

const SUBSCRIPTION_KEY = 'pushSubscriptionId'

export interface PushMessage {
  title: string
  body: string
  additionalData: unknown
}

let subscription: Promise<string> | undefined

async function subscribeDevice() {
  const stored = await storage.getItem(SUBSCRIPTION_KEY)
  if (stored) return stored
  const { subscription_id: id } = await requestOutside('POST', 'push/devices')
  if (typeof id !== 'string') throw new Error('The push service sent no subscription id')
  await storage.setItem(SUBSCRIPTION_KEY, id)
  return id
}

function getSubscriptionId() {
  subscription ??= subscribeDevice().catch((error: unknown) => {
    subscription = undefined
    throw error
  })
  return subscription
}

async function forgetSubscription() {
  await storage.removeItem(SUBSCRIPTION_KEY)
  subscription = undefined
}

const getDevicePath = async () => `push/devices/${encodeURIComponent(await getSubscriptionId())}`

function parseMessage(text: string): PushMessage | undefined {
  try {
    const { title, body, additional_data } = JSON.parse(text) as Record<string, unknown>
    return {
      title: typeof title === 'string' ? title : '',
      body: typeof body === 'string' ? body : '',
      additionalData: additional_data,
    }
  } catch {
    // Not a message: nothing to show.
    return undefined
  }
}

export const push = {
  getSubscriptionId,

  /** Sets a tag used to target messages at this device; `null` removes it. Never rejects. */
  async setTag(name: string, value: string | null): Promise<void> {
    const send = async () =>
      requestOutside('PUT', `${await getDevicePath()}/tags`, { [name]: value })
    try {
      await send().catch(async (error: unknown) => {
        if (!(error instanceof OutsideError && error.status === 404)) throw error
        await forgetSubscription()
        await send()
      })
    } catch {
      // A missed tag only makes messages less well targeted.
    }
  },

  /** Calls back with every push message, until the returned function is called. */
  listen(listener: (message: PushMessage) => void): () => void {
    return followMessageStream({
      getUrl: async () => `${config.outsideUrl}/${await getDevicePath()}/messages`,
      onGone: forgetSubscription,
      onMessage(text) {
        const message = parseMessage(text)
        if (message) listener(message)
      },
    })
  },
}
