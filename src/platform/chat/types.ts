export type OpenChatPage = (url: string) => void
