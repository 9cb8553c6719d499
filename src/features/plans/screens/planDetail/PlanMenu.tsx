import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect, useState } from 'react'

import { BottomMenu, type MenuItem } from '@/components/BottomMenu'
import type { IconName } from '@/components/Icon'
import { IconButton } from '@/components/IconButton'
import { ShareTypes } from '@/core/appTypes'
import type { Plan } from '@/core/records/plan'
import { Routes } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { playerReset } from '@/features/player/playerActions'
import { share } from '@/features/sharing/share'
import { translateText, type TextKey } from '@/i18n/translate'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

import { stopPlan } from '../../planActions'
import { getPlayingPlanId } from '../../planSelectors'
import { reportFailure } from '@/components/reportFailure'
import type { PlanStatus } from './usePlanDetailHooks'

/** Lets the menu close first: iOS shows one modal at a time. */
const ACTION_DELAY = 400

interface Props {
  plan: Plan
  status: PlanStatus
  isSelfAuthored: boolean
  onChangeStartDate: () => void
}

/** The menu, and the header's button that opens it. */
export function PlanMenu({ plan, status, isSelfAuthored, onChangeStartDate }: Props) {
  const { id: planId, name, user } = plan
  const styles = useStyles()
  const dispatch = useAppDispatch()
  const navigation = useNavigation<ScreenNavigation>()
  const isInPlayer = useAppSelector((state) => getPlayingPlanId(state) === planId)
  const [isVisible, setIsVisible] = useState(false)

  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <IconButton
          name="more-horiz"
          aria-label={translateText('more')}
          testID="plan-menu"
          onPress={() => setIsVisible(true)}
          style={styles.button}
        />
      ),
    })
    return () => navigation.setOptions({ headerRight: undefined })
  }, [navigation, styles])

  const onEdit = useNoConnectionCallback(() => {
    // The queue would keep passages that the edit removes.
    if (isInPlayer) dispatch(playerReset())
    navigation.navigate(Routes.PLAN_EDIT, { planId, isNew: false })
  })
  const onSharePlan = useNoConnectionCallback(() =>
    share({
      id: planId,
      type: ShareTypes.PLAN,
      title: `${name} - ${translateText('planBy')} ${user?.name ?? ''}`,
      metadata: { params: { planId, user: user && { id: user.id, name: user.name } } },
    }),
  )
  const onStopPlan = useNoConnectionCallback(() => reportFailure(dispatch(stopPlan(planId))))

  const item = (text: TextKey, icon: IconName, run: () => unknown): MenuItem => ({
    title: translateText(text),
    icon,
    onPress() {
      // The menu can still be pressed while it fades out.
      if (!isVisible) return
      setIsVisible(false)
      setTimeout(run, ACTION_DELAY)
    },
  })
  const progressItems = status.isCompleted
    ? [item('reset', 'restart', onStopPlan)]
    : [item('changeStartDate', 'calendar', onChangeStartDate), item('stopPlan', 'stop', onStopPlan)]

  return (
    <BottomMenu
      testID="bottomMenu"
      visible={isVisible}
      onClose={() => setIsVisible(false)}
      actions={[
        ...(isSelfAuthored ? [item('edit', 'edit', onEdit)] : []),
        item('share', 'share', onSharePlan),
        ...(isSelfAuthored && status.isStarted ? progressItems : []),
      ]}
    />
  )
}

const useStyles = makeStyles(() => ({ button: { marginEnd: s(16) } }))
