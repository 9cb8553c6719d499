import { Share } from 'react-native'

import { modalStack } from '../modal/modalStack'
import type { OpenShareSheet } from './types'

export const openShareSheet: OpenShareSheet = async ({ title, message, tintColor }) => {
  // The menu that offered to share may still be closing.
  await modalStack.whenDismissed()
  const { action } = await Share.share(
    { title, message },
    { subject: '', dialogTitle: '', tintColor },
  )
  return action === Share.sharedAction ? 'shared' : 'dismissed'
}
