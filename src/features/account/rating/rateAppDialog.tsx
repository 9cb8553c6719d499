import { hide, show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'
import { device } from '@/platform/device/device'
import { rateApp, sendReview } from '@/store/shared/ratingActions'
import {
  clearEngagement,
  handleRateAppShow,
  incrementEngagement,
} from '@/store/shared/settingsActions'
import type { useAppDispatch } from '@/store/shared/storeHooks'

import { RateDialog } from './RateDialog'

export function rateAppDialog(dispatch: ReturnType<typeof useAppDispatch>) {
  let hasOpenedStore = false

  function onReviewPress() {
    // The dialog can still be pressed while it fades out.
    if (hasOpenedStore) return
    hasOpenedStore = true
    hide()
    void dispatch(rateApp())
  }

  function onDismissPress() {
    dispatch(clearEngagement())
    // With no launch counted, the next one would be reported as the app's first run.
    dispatch(incrementEngagement())
    dispatch(handleRateAppShow(device.appVersion))
    hide()
  }

  show({
    noActions: true,
    label: translateText('loveTheApp'),
    children: (
      <RateDialog
        onSubmitReview={(text) => dispatch(sendReview(text))}
        onReviewPress={onReviewPress}
        onDismissPress={onDismissPress}
      />
    ),
  })
}
