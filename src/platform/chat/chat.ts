import { config } from '@/config'

import { requestOutside } from '../outside/requestOutside'
import { openChatPage } from './openChatPage'

interface ChatUser {
  externalId: string
  /** Brings back the conversation that this user had on another device. */
  restoreId?: string | null
  firstName?: string
  lastName?: string
  email?: string
}

interface FaqOptions {
  tags: string[]
  title: string
}

/** The longest time between the two presses of a double tap, which would open a page twice. */
const DOUBLE_TAP_TIME = 1000
let lastOpened = -DOUBLE_TAP_TIME

function openOnce(url: string) {
  const now = performance.now()
  if (now - lastOpened < DOUBLE_TAP_TIME) return
  lastOpened = now
  openChatPage(url)
}

const restoreIdListeners = new Set<(restoreId: string) => void>()
let currentUser: ChatUser | undefined

export const chat = {
  /** Identifies the user to support. Never rejects. */
  async identifyUser(user: ChatUser): Promise<void> {
    currentUser = user
    try {
      const { restore_id: restoreId } = await requestOutside('PUT', 'chat/user', {
        external_id: user.externalId,
        restore_id: user.restoreId || null,
        first_name: user.firstName,
        last_name: user.lastName,
        email: user.email,
      })
      // A late response must not give one user's conversation to the next.
      if (currentUser === user && typeof restoreId === 'string' && restoreId !== user.restoreId) {
        restoreIdListeners.forEach((listener) => listener(restoreId))
      }
    } catch {
      // Support still works without a name, and the next launch sends it again.
    }
  },

  resetUser() {
    currentUser = undefined
  },

  /** Reports a restore id that the identified user did not have yet. */
  onRestoreId(listener: (restoreId: string) => void): () => void {
    restoreIdListeners.add(listener)
    return () => void restoreIdListeners.delete(listener)
  },

  async sendMessage(message: { tag: string; text: string }): Promise<void> {
    await requestOutside('POST', 'chat/messages', message)
  },

  showFaqs({ tags, title }: FaqOptions) {
    const query = new URLSearchParams({ tag: tags.join(','), title })
    openOnce(`${config.outsideUrl}/chat/faqs?${query.toString()}`)
  },

  showConversation() {
    openOnce(`${config.outsideUrl}/chat/conversation`)
  },
}
