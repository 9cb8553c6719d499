import { useIsFocused } from '@react-navigation/native'
import { useLayoutEffect, useMemo, useRef, useState } from 'react'
import { View } from 'react-native'

import { TextField } from '@/components/fields/TextField'
import { NavButton } from '@/components/header/NavButton'
import { EmptyList } from '@/components/list/EmptyList'
import { ReorderableList } from '@/components/list/ReorderableList'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { getMappedPlaylistItems } from '@/components/rows/playlistItemRows'
import { Text } from '@/components/Text'
import { NavButtonTypes, SwipeActionTypes } from '@/core/appTypes'
import type { ScreenProps } from '@/core/screenProps'
import { isEqual } from '@/core/utils/isEqual'
import { translateText } from '@/i18n/translate'
import { useBackPress } from '@/platform/browserHistory/useBackPress'
import { useAppDispatch } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { updatePlanDay } from '../../planDayActions'
import { useGetPlanDay } from '../../planHooks'
import { indexById } from '@/core/utils/indexById'
import { reportFailure } from '@/components/reportFailure'
import { useBonusLink } from './useBonusLink'

/** A day's bonus link and passages. There is no Save: each change is sent as it is made. */
export function EditPlanDay({ navigation, route }: ScreenProps<'PLAN_DAY_EDIT'>) {
  const { planId, planPlaylistId, planDayIndex } = route.params
  const styles = useStyles()
  const listEnd = useSafeListEnd()
  const dispatch = useAppDispatch()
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

  // Shown while it is being sent; after a failure the stored order is back.
  const [sentIds, setSentIds] = useState<string[]>()
  const stored = day?.playlist.items
  const rows = useMemo(() => {
    const byId = indexById(stored)
    const items = sentIds?.flatMap((id) => byId.get(id) ?? []) ?? stored ?? []
    return getMappedPlaylistItems({ items })
  }, [stored, sentIds])

  async function keepItems(kept: typeof rows) {
    const itemIds = kept.map(({ id }) => String(id))
    if (
      isEqual(
        itemIds,
        stored?.map(({ id }) => id),
      )
    )
      return
    setSentIds(itemIds)
    await reportFailure(dispatch(updatePlanDay({ planId, planPlaylistId, changes: { itemIds } })))
    setSentIds(undefined)
  }

  // The editor has loaded the plan, so only a deletion elsewhere can take the day away.
  if (!day) return <EmptyList hasImage={false} title={translateText('noContentAvailable')} />
  return (
    <ReorderableList
      testID="edit-playlist-list"
      data={rows}
      isLocked={day.state.loading || sentIds !== undefined}
      onDragEnd={({ data }) => void keepItems(data)}
      itemsCanSwipe
      rightSwipeActions={[
        {
          type: SwipeActionTypes.DELETE,
          onPress: (row) => void keepItems(rows.filter(({ id }) => id !== row.id)),
        },
      ]}
      contentContainerStyle={listEnd}
      ListHeaderComponent={
        <View style={styles.header}>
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
          <Text variant="headingSix" role="heading">
            {translateText('numberItems', { number: rows.length })}
          </Text>
          <Text variant="bodyTextTwo" color="sixtyPercentWhite">
            {translateText('tapAndDragToReorder')}
          </Text>
        </View>
      }
    />
  )
}

const useStyles = makeStyles(() => ({
  header: { gap: vs(4), paddingVertical: vs(16), paddingHorizontal: layout.SCREEN_MARGIN },
  field: { marginBottom: vs(24) },
}))
