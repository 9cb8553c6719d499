import { Button } from '@/components/Button'
import { ButtonTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import type { Plan } from '@/core/records/plan'
import { translateText } from '@/i18n/translate'
import { useAppDispatch } from '@/store/shared/storeHooks'
import { useColors } from '@/theme/ThemeProvider'

import { savePlan } from '../../planActions'
import { reportFailure } from '@/components/reportFailure'

/** Keeps a translated copy, after a warning if the chosen Bible lacks some of its passages. */
export function SaveCopyButton({ plan }: { plan: Plan }) {
  const { id: planId, translatedPercentage = 100 } = plan
  const colors = useColors()
  const dispatch = useAppDispatch()
  const save = () => reportFailure(dispatch(savePlan(planId)))

  function onSavePress() {
    if (translatedPercentage === 0) {
      show({
        title: translateText('noContentAvailable'),
        supportingText: translateText('thereIsNoContentAvailable'),
      })
    } else if (translatedPercentage < 100) {
      show({
        title: translateText('someContentIsUnavailable'),
        supportingText: translateText('weWillRemoveTheUnavailable'),
        confirmText: translateText('accept'),
        cancelText: translateText('cancel'),
        onConfirm: save,
      })
    } else {
      void save()
    }
  }

  return (
    <Button
      testID="plan-detail-save-button"
      type={ButtonTypes.RAISED_BRAND}
      text={translateText('save')}
      analyticsName="planSave"
      analyticsAttributes={{ planId, isSelfAuthored: true, temp: true }}
      isLoading={plan.state.saving}
      onPress={onSavePress}
      style={{ backgroundColor: colors.brandRedLight }}
      addedTextStyle={{ color: colors.followButtonText }}
    />
  )
}
