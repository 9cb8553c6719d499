import { translateText } from '@/i18n/translate'
import { chat } from '@/platform/chat/chat'

/** The tag under which the support service files the questions about this app. */
const FAQ_TAG = 'znw'

export function showFaqs() {
  chat.showFaqs({ tags: [FAQ_TAG], title: translateText('freshChatHeader') })
}
