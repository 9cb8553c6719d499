export interface ShareContent {
  title: string
  message: string
  tintColor: string
  /** For the sheet that the app renders itself where the device has none. */
  labels: { heading: string; close: string }
}

export type ShareResult = 'shared' | 'dismissed'

export type OpenShareSheet = (content: ShareContent) => Promise<ShareResult>
