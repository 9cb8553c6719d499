interface ShareContent {
  title: string
  message: string
  tintColor: string
}

export type ShareResult = 'shared' | 'dismissed'

export type OpenShareSheet = (content: ShareContent) => Promise<ShareResult>
