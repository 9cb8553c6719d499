import { Share } from 'react-native'

import type { OpenShareSheet } from './types'

export const openShareSheet: OpenShareSheet = async ({ title, message, tintColor }) => {
  const { action } = await Share.share(
    { title, message },
    { subject: '', dialogTitle: '', tintColor },
  )
  return action === Share.sharedAction ? 'shared' : 'dismissed'
}
