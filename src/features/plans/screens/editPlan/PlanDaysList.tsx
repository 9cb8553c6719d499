/*
 * Shows the days as rows and routes their edits through `useListEdits`. The rows are the days in
 * the store minus the ids that the hook hides, so a deleted day can leave the screen before the
 * store changes. Moves and deletions are saved together by `updatePlan`, while adding a day is
 * wrapped in `afterLastEdit` to keep it in order with them.
 */
import { useNavigation } from '@react-navigation/native'
import { useMemo, type ReactNode } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Button } from '@/components/controls/Button'
import { Icon } from '@/components/Icon'
import { ReorderableList } from '@/components/list/ReorderableList'
import { useListEdits } from '@/components/list/useListEdits'
import { reportFailure } from '@/components/failures/reportFailure'
import { getMappedPlanDays } from '@/components/rows/planRows'
import { Snackbar } from '@/components/overlays/Snackbar'
import { Text } from '@/components/Text'
import { ButtonTypes, SwipeActionTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import type { Plan } from '@/core/records/plan'
import { Routes } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { isEqual } from '@/core/utils/isEqual'
import { countDays } from '@/i18n/countTexts'
import { translateText } from '@/i18n/translate'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { addPlanDays, updatePlan } from '../../planActions'
import { getUserPlan } from '../../planSelectors'

/** A plan's days, to open, reorder, delete and add. `children` scroll above them. */
export function PlanDaysList({ plan, children }: { plan: Plan; children: ReactNode }) {
  const { id: planId, state } = plan
  const styles = useStyles()
  const colors = useColors()
  const insets = useSafeAreaInsets()
  const dispatch = useAppDispatch()
  const navigation = useNavigation<ScreenNavigation>()
  // Memoized because it is a dependency of `rows`: a new element at each render would rebuild all
  // of them.
  const chevron = useMemo(
    () => <Icon name="chevron-right" color={colors.secondaryText} />,
    [colors],
  )
  // Only the ids, so that loading a day's passages does not render up to 1,094 rows again.
  const listed = useAppSelector(
    (root) => getUserPlan(root, planId)?.days.map(({ id, playlistId }) => ({ id, playlistId })),
    isEqual,
  )
  const { hiddenIds, onDelete, snackbar, move, afterLastEdit } = useListEdits({
    // Takes the state as an argument, so the ids are those of the state passed in and not those of
    // some earlier render. The result is undefined if the user's plans do not include this one.
    getIds: (root) => getUserPlan(root, planId)?.days.map(({ id }) => id),
    // The order and the deletions travel in one call, so a save cannot carry one without the
    // other.
    save: (days, deletedDays) => updatePlan({ planId, days, deletedDays }),
  })
  // `listed` stays the same array while its ids are equal, so this runs again only when the days,
  // the hidden ids or the colors change. With days a, b and c in the store and b hidden, the rows
  // are a and c.
  const rows = useMemo(() => {
    const shown = listed?.filter(({ id }) => !hiddenIds.has(id)) ?? []
    return getMappedPlanDays(shown, chevron)
  }, [listed, hiddenIds, chevron])
  // One flag for three kinds of request. It locks dragging and puts the add button into its
  // loading state, since the list of days may change when any of them ends.
  const isBusy = state.loading || state.updating || state.addingDay

  const deleteDay = useNoConnectionCallback((day: { id: string }) => {
    // Counts the visible rows, not the stored days. With two days in the store and one of them
    // hidden, the length is 1, so the other cannot be deleted and the dialog appears.
    if (rows.length > 1) onDelete(day)
    else show({ supportingText: translateText('plansRequireAtLeastOne') })
  })

  // The heading counts visible rows too: seven days with one hidden read as six. With no rows,
  // `||` treats the 0 as absent and falls back to `plan.totalDays`, which covers a plan whose days
  // have not arrived. A finished drag passes on the ids of all visible rows in their new order,
  // not just the one that moved.
  return (
    <View style={styles.screen}>
      <View style={styles.screen}>
        <ReorderableList
          testID="edit-plan-list"
          data={rows}
          // New rows would move the others while one is being dragged.
          isLocked={isBusy}
          onDragEnd={({ data }) => void reportFailure(dispatch(move(data.map(({ id }) => id))))}
          onItemPressed={({ playlistId: planPlaylistId }, planDayIndex) =>
            navigation.navigate(Routes.PLAN_DAY_EDIT, { planId, planPlaylistId, planDayIndex })
          }
          itemsCanSwipe
          rightSwipeActions={[{ type: SwipeActionTypes.DELETE, onPress: deleteDay }]}
          ListHeaderComponent={
            <>
              {children}
              <View style={styles.heading}>
                <Text variant="headingSix" role="heading">
                  {countDays(rows.length || plan.totalDays)}
                </Text>
                <Text variant="bodyTextTwo" color="secondaryText">
                  {translateText('tapAndDragToReorder')}
                </Text>
              </View>
            </>
          }
        />
        <Snackbar
          {...snackbar}
          labelText={translateText('deleted')}
          contentContainerStyle={styles.snackbar}
        />
      </View>
      <Button
        testID="add-plan-day"
        type={ButtonTypes.GHOST_LIGHT}
        text={translateText('addDay')}
        analyticsName="planAddDay"
        analyticsAttributes={{ id: planId }}
        isLoading={isBusy}
        onPress={() => reportFailure(dispatch(afterLastEdit(addPlanDays({ planId }))))}
        style={[styles.add, { marginBottom: insets.bottom + vs(12) }]}
      />
    </View>
  )
}

/**
 * The bottom margin of the button is not here but inline, since it depends on the safe area of the
 * device. As the button keeps clear of that area, the snackbar above it needs no bottom padding.
 */
const useStyles = makeStyles(() => ({
  screen: { flex: 1 },
  snackbar: { paddingBottom: 0 },
  heading: { gap: vs(4), paddingVertical: vs(12), paddingHorizontal: layout.SCREEN_MARGIN },
  add: { marginHorizontal: layout.SCREEN_MARGIN },
}))
