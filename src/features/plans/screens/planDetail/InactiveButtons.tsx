import { Button } from '@/components/controls/Button'
import { ButtonTypes } from '@/core/appTypes'
import type { Plan } from '@/core/records/plan'
import { translateText } from '@/i18n/translate'
import { vs } from '@/theme/scale'

interface Props {
  /** What a list has said about the plan. */
  summary: Plan | undefined
  isCopy: boolean
}

/** Stand in for the header's buttons until the plan is loaded, so that nothing moves when it is. */
export function InactiveButtons({ summary, isCopy }: Props) {
  const percentage = summary?.percentageCompleted ?? 0
  const text = isCopy ? 'save' : percentage > 0 ? 'continuePlan' : 'startPlan'
  return (
    <>
      {percentage < 100 && (
        <Button disabled type={ButtonTypes.RAISED_BRAND} text={translateText(text)} />
      )}
      <Button
        disabled
        type={ButtonTypes.GHOST_LIGHT}
        text={translateText('changeBibleOrLanguage')}
        style={{ marginTop: vs(4) }}
      />
    </>
  )
}
