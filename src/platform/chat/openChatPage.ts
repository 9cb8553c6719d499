import type { OpenChatPage } from './types'

export const openChatPage: OpenChatPage = (url) => void window.open(url, '_blank', 'noopener')
