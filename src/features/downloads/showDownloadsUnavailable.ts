import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'

/** What every control that would start, pause or delete a download says for now. */
export const showDownloadsUnavailable = () =>
  show({
    title: translateText('downloads'),
    supportingText: 'This version of the app cannot download yet.',
  })
