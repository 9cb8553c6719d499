import { useCallback, useEffect, useMemo } from 'react'
import { View } from 'react-native'

import { CreateButton } from '@/components/controls/CreateButton'
import { useAddButton } from '@/components/header/useAddButton'
import { useScreenTitle } from '@/components/header/useScreenTitle'
import { EmptyList } from '@/components/list/EmptyList'
import { List } from '@/components/list/List'
import { useDeleteWithUndo } from '@/components/list/useDeleteWithUndo'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { LoadFailure } from '@/components/failures/LoadFailure'
import type { PlanRow } from '@/components/rows/planRows'
import { ListItemLoader } from '@/components/loading/ListItemLoader'
import { Snackbar } from '@/components/overlays/Snackbar'
import { ListItemTypes, SwipeActionTypes } from '@/core/appTypes'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { askToStopPlan } from '../../askToStopPlan'
import { deletePlan } from '../../planActions'
import { useGetPlans } from '../../planHooks'
import { getPlanSections } from './getPlanSections'

/** The user's plans; with `itemToAdd`, the choice of the plan to which it is added. */
export function Plans({ navigation, route }: ScreenProps<'PLANS_INDEX' | 'ADD_TO_PLAN'>) {
  const itemToAdd = route.params?.itemToAdd
  const isAddMode = itemToAdd !== undefined
  const styles = useStyles()
  const listEnd = useSafeListEnd()
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const userId = useAppSelector(getUserId)
  const isGuest = userId === undefined
  const { plans, isCurrent, isAwaited, hasFailed, paging } = useGetPlans('USER')

  const { hiddenIds, onDelete, snackbar } = useDeleteWithUndo({
    remove: ({ id }: PlanRow) => deletePlan([id]),
    undoesLastOnly: true,
  })
  const sections = useMemo(() => {
    const shown = plans.filter(({ id }) => !hiddenIds.has(id))
    return getPlanSections(shown, userId, isAddMode)
  }, [plans, hiddenIds, userId, isAddMode])
  const hasRows = sections.some(({ data }) => data.length > 0)

  useScreenTitle(translateText(isAddMode ? 'addToPlan' : 'myPlans'))
  useAddButton({
    testID: 'add-plan',
    isShown: !isAddMode && !isGuest,
    onPress: useCallback(
      () => navigation.navigate(Routes.PLAN_EDIT, { isNew: true }),
      [navigation],
    ),
  })

  const needsFirstPlan = isAddMode && isCurrent && plans.length === 0
  useEffect(() => {
    if (needsFirstPlan && navigation.isFocused()) {
      navigation.replace(Routes.PLAN_EDIT_MODAL, { isNew: true, initItem: itemToAdd })
    }
  }, [navigation, needsFirstPlan, itemToAdd])

  const onStop = useNoConnectionCallback(({ id }: PlanRow) => dispatch(askToStopPlan(id)))

  function getSwipeActions({ user, startDate, type }: PlanRow) {
    const canStop = Boolean(startDate) && type !== ListItemTypes.PLAN
    return [
      ...(user?.id === userId ? [{ type: SwipeActionTypes.DELETE, onPress: onDelete }] : []),
      ...(canStop ? [{ type: SwipeActionTypes.STOP, onPress: onStop }] : []),
    ]
  }

  function onItemPressed({ id: planId, name: planName, user }: PlanRow) {
    if (itemToAdd) navigation.navigate(Routes.ADD_TO_PLAN_DAY, { planId, planName, itemToAdd })
    else navigation.navigate(Routes.PLAN_DETAILS, { planId, planName, user })
  }

  const createButton = {
    text: translateText('createPlan'),
    analyticsName: 'planCreate',
    onPress: () =>
      navigation.navigate(Routes.PLAN_EDIT_MODAL, { isNew: true, initItem: itemToAdd }),
  }

  function renderEmpty() {
    if (hasFailed) return <LoadFailure />
    return (
      <EmptyList
        isUnregisteredUser={isGuest}
        title={translateText('noPlans')}
        subtitle={translateText(isConnected ? 'createYourOwnPlanOr' : 'noNetworkConnection')}
        buttonProps={isConnected ? createButton : undefined}
        containerStyle={styles.empty}
      />
    )
  }

  // After deleting the only row, the screen stays: its snackbar offers "Undo".
  const isMissing = isAwaited && !hasRows && hiddenIds.size === 0
  if (isMissing || needsFirstPlan) return <ListItemLoader />
  return (
    <View style={styles.screen}>
      {isAddMode && hasRows && <CreateButton {...createButton} testID="createPlan" />}
      <List
        {...paging}
        data={sections}
        hasSections={!isAddMode}
        onItemPressed={onItemPressed}
        itemsCanSwipe={!isAddMode}
        rightSwipeActions={getSwipeActions}
        ListEmptyComponent={renderEmpty()}
        contentContainerStyle={listEnd}
        testID="plans-list"
      />
      <Snackbar {...snackbar} labelText={translateText('planDeleted')} testID="plans-snackbar" />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  screen: { flex: 1 },
  empty: { paddingTop: vs(72) },
}))
