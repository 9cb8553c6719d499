import { useIsFocused } from '@react-navigation/native'
import { useLayoutEffect, useRef } from 'react'

import { TextField } from '@/components/fields/TextField'
import { NavButton } from '@/components/header/NavButton'
import { EmptyList } from '@/components/list/EmptyList'
import { NavButtonTypes } from '@/core/appTypes'
import type { ScreenProps } from '@/core/screenProps'
import { PlaylistItemsEditor } from '@/features/playlists/PlaylistItemsEditor'
import { translateText } from '@/i18n/translate'
import { useBackPress } from '@/platform/browserHistory/useBackPress'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { updatePlanDay } from '../../planDayActions'
import { useGetPlanDay } from '../../planHooks'
import { useBonusLink } from './useBonusLink'

/** A day's bonus link and passages. There is no Save: each change is sent as it is made. */
export function EditPlanDay({ navigation, route }: ScreenProps<'PLAN_DAY_EDIT'>) {
  const { planId, planPlaylistId, planDayIndex } = route.params
  const styles = useStyles()
  const { day } = useGetPlanDay(planId, planPlaylistId)
  const link = useBonusLink({ planId, planPlaylistId }, day?.playlist.externalContent ?? '')

  async function leave() {
    if ((await link.save()) && navigation.isFocused()) navigation.goBack()
  }
  // Read at press time, so that typing does not re-render the navigator.
  const onLeave = useRef(leave)
  useLayoutEffect(() => {
    onLeave.current = leave
  })
  useBackPress(useIsFocused() && link.isChanged, () => void leave())
  useLayoutEffect(() => {
    navigation.setOptions({
      title: translateText('dayNumber', { number: planDayIndex + 1 }),
      gestureEnabled: !link.isChanged,
      headerLeft: () => (
        <NavButton buttonType={NavButtonTypes.BACK} onPress={() => onLeave.current()} />
      ),
    })
  }, [navigation, planDayIndex, link.isChanged])

  // The editor has loaded the plan, so only a deletion elsewhere can take the day away.
  if (!day) return <EmptyList hasImage={false} title={translateText('noContentAvailable')} />
  return (
    <PlaylistItemsEditor
      items={day.playlist.items}
      isLoading={day.state.loading}
      keep={(itemIds) => updatePlanDay({ planId, planPlaylistId, changes: { itemIds } })}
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
