import { Button } from '@/components/controls/Button'
import { reportFailure } from '@/components/failures/reportFailure'
import { ButtonTypes } from '@/core/appTypes'
import type { Plan } from '@/core/records/plan'
import { confirmSavingCopy } from '@/features/playlists/translatedCopy'
import { translateText } from '@/i18n/translate'
import { useAppDispatch } from '@/store/shared/storeHooks'
import { useColors } from '@/theme/ThemeProvider'

import { savePlan } from '../../planActions'

/** Keeps a translated copy, after a warning if the chosen Bible lacks some of its passages. */
export function SaveCopyButton({ plan }: { plan: Plan }) {
  const { id: planId, translatedPercentage = 100 } = plan
  const colors = useColors()
  const dispatch = useAppDispatch()
  const copy = { isEmpty: translatedPercentage === 0, isPartial: translatedPercentage < 100 }
  const onSavePress = () =>
    confirmSavingCopy(copy, () => void reportFailure(dispatch(savePlan(planId))))

  return (
    <Button
      testID="plan-detail-save-button"
      type={ButtonTypes.RAISED_BRAND}
      text={translateText('save')}
      analyticsName="planSave"
      analyticsAttributes={{ planId, isSelfAuthored: true, temp: true }}
      isLoading={plan.state.saving}
      onPress={onSavePress}
      style={{ backgroundColor: colors.brandLight }}
      addedTextStyle={{ color: colors.followButtonText }}
    />
  )
}
