/*
 * Builds the header menu of a saved plan. Sharing is offered to everybody, editing to the author,
 * and the entries about progress to the author of a started plan. Editing, sharing and stopping
 * are wrapped in `useNoConnectionCallback`, whereas a new start date is left to the parent, which
 * opens its date picker.
 */
import { useNavigation } from '@react-navigation/native'

import { HeaderMenu } from '@/components/header/HeaderMenu'
import { menuItem } from '@/components/overlays/menuItem'
import { ShareTypes } from '@/core/appTypes'
import type { Plan } from '@/core/records/plan'
import { Routes } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { playerReset } from '@/features/player/playerActions'
import { share } from '@/features/sharing/share'
import { translateText } from '@/i18n/translate'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { askToStopPlan } from '../../askToStopPlan'
import { getPlayingPlanId } from '../../planSelectors'
import type { PlanStatus } from './usePlanDetail'

interface Props {
  plan: Plan
  status: PlanStatus
  isSelfAuthored: boolean
  onChangeStartDate: () => void
}

export function PlanMenu({ plan, status, isSelfAuthored, onChangeStartDate }: Props) {
  const { id: planId, name, user } = plan
  const dispatch = useAppDispatch()
  const navigation = useNavigation<ScreenNavigation>()
  // The selector returns a boolean, so the menu renders again when this plan enters or leaves the
  // player, not when the player moves to another plan's day.
  const isInPlayer = useAppSelector((state) => getPlayingPlanId(state) === planId)

  const onEdit = useNoConnectionCallback(() => {
    // The player's queue would keep passages that the user deletes in the editor.
    if (isInPlayer) dispatch(playerReset())
    navigation.navigate(Routes.PLAN_EDIT, { planId, isNew: false })
  })
  // Of the author just the id and name are passed on, not the whole user record. A plan without
  // one passes undefined.
  const onSharePlan = useNoConnectionCallback(
    () =>
      void share({
        id: planId,
        type: ShareTypes.PLAN,
        title: `${name} - ${translateText('planBy')} ${user?.name ?? ''}`,
        metadata: { params: { planId, user: user && { id: user.id, name: user.name } } },
      }),
  )
  // Stopping and resetting share one action, and the label tells it which of the two was chosen.
  const onStop = useNoConnectionCallback((label: 'stopPlan' | 'reset') =>
    dispatch(askToStopPlan(planId, label)),
  )

  // A completed plan can only be reset. One in progress can be moved to another date or stopped.
  const progressItems = status.isCompleted
    ? [menuItem('reset', 'restart', () => onStop('reset'))]
    : [
        menuItem('changeStartDate', 'calendar', onChangeStartDate),
        menuItem('stopPlan', 'stop', () => onStop('stopPlan')),
      ]

  // Spreading an empty array adds nothing, so entries that do not apply leave no false value among
  // the actions.
  return (
    <HeaderMenu
      testID="plan-menu"
      actions={[
        ...(isSelfAuthored ? [menuItem('edit', 'edit', onEdit)] : []),
        menuItem('share', 'share', onSharePlan),
        ...(isSelfAuthored && status.isStarted ? progressItems : []),
      ]}
    />
  )
}
