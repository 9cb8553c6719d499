/*
 * Edits one day of a plan: its passages in a `PlaylistItemsEditor`, and its link in a text field
 * placed inside that editor. Both are stored through `updatePlanDay`, but the link has its own
 * state in `useBonusLink`. Two hooks watch that state's `isUnsaved`: one carries the typed text
 * into a reopened screen, the other saves it before the screen is left.
 */
import { TextField } from '@/components/fields/TextField'
import { useReopenAfterSignIn } from '@/components/fields/useReopenAfterSignIn'
import { useScreenTitle } from '@/components/header/useScreenTitle'
import { EmptyList } from '@/components/list/EmptyList'
import { push } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { PlaylistItemsEditor } from '@/features/playlists/PlaylistItemsEditor'
import { translateText } from '@/i18n/translate'
import { useLeaveGuard } from '@/store/shared/hooks/useLeaveGuard'
import { getUserId } from '@/store/shared/selectors'
import { useAppStore } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { updatePlanDay } from '../../planDayActions'
import { useGetPlanDay } from '../../planHooks'
import { findDay, getUserPlan } from '../../planSelectors'
import { useBonusLink } from './useBonusLink'

/** A day's bonus link and passages. There is no Save: each change is sent as it is made. */
export function EditPlanDay({ route }: ScreenProps<'PLAN_DAY_EDIT'>) {
  const { planId, planPlaylistId, planDayIndex } = route.params
  const styles = useStyles()
  const store = useAppStore()
  const { day } = useGetPlanDay(planId, planPlaylistId)
  // The hooks stand above the early return because React needs the same ones in each render. A
  // missing day therefore counts here as one with an empty link.
  const link = useBonusLink({
    day: { planId, planPlaylistId },
    storedLink: day?.playlist.externalContent ?? '',
    unsavedLink: route.params.unsavedLink,
  })

  useReopenAfterSignIn(link.isUnsaved, () =>
    push(Routes.PLAN_DAY_EDIT, { ...route.params, unsavedLink: link.value }),
  )
  // The user is read when the screen is left, not when it is rendered. Without one the guard
  // returns false and sends nothing. Otherwise it returns true at once and calls `leave` after
  // `save` resolves to true. An invalid link keeps resolving to false, so the screen stays open
  // until the text is corrected.
  useLeaveGuard(link.isUnsaved, (leave) => {
    if (getUserId(store.getState()) === undefined) return false
    void link.save().then((mayClose) => mayClose && leave())
    return true
  })
  // The index counts from zero, so index 0 gets the title of day 1.
  useScreenTitle(translateText('dayNumber', { number: planDayIndex + 1 }))

  // The plan is loaded, so the day was deleted on another device.
  if (!day) return <EmptyList hasImage={false} title={translateText('noContentAvailable')} />
  // Typing changes just the field's state; the request for the link goes out on blur. The editor
  // gets a selector instead of the items, and it yields undefined if the plan or the day is no
  // longer in the store.
  return (
    <PlaylistItemsEditor
      getItems={(state) => findDay(getUserPlan(state, planId), planPlaylistId)?.playlist.items}
      isLoading={day.state.loading}
      save={(changes) => updatePlanDay({ planId, planPlaylistId, changes })}
    >
      <TextField
        testID="plan-day-link"
        label={translateText('externalLink')}
        value={link.value}
        onChangeText={link.onChangeText}
        onBlur={() => void link.save()}
        error={link.error !== undefined}
        helperText={link.error}
        autoCapitalize="none"
        autoCorrect={false}
        inputMode="url"
        containerStyle={styles.field}
      />
    </PlaylistItemsEditor>
  )
}

const useStyles = makeStyles(() => ({
  field: { marginVertical: vs(16), marginHorizontal: layout.SCREEN_MARGIN },
}))
