/*
 * Renders the selected day of a plan. Its passages become rows that combine three sources: the
 * day's items, the translation data of an unsaved copy, and the track that the player is on.
 * Presses on passages and their icons go up to the parent, which decides between playing and
 * asking for a start date. The buttons for an empty day and for the bonus link act by themselves.
 */
import { useMemo } from 'react'
import { View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { EmptyList } from '@/components/list/EmptyList'
import { List } from '@/components/list/List'
import { openUrl } from '@/components/openUrl'
import { getMappedPlaylistItems, type PlaylistItemRow } from '@/components/rows/playlistItemRows'
import { Text } from '@/components/Text'
import type { VerifiedIconPress } from '@/components/rows/VerifiedIcon'
import { ButtonTypes } from '@/core/appTypes'
import { openTab } from '@/core/navigationRef'
import type { Plan, PlanDay } from '@/core/records/plan'
import { Routes } from '@/core/routes'
import { hasItemAudio } from '@/core/utils/hasItemAudio'
import { PlaylistActionItem } from '@/features/playlists/PlaylistActionItem'
import { translateText } from '@/i18n/translate'
import { useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { getDayStatus } from '../../planProgress'

interface Props {
  plan: Plan
  day: PlanDay
  /**
   * Counts from zero. It must be the day's position in the whole plan, since the translation data
   * is looked up by it.
   */
  index: number
  isInPlayer: boolean
  onItemPress: (row: PlaylistItemRow) => void
  onVerifiedIconPress: VerifiedIconPress
}

/** The selected day: its heading, its passages and its bonus link. */
export function PlanDayItems({ plan, day, index, isInPlayer, ...handlers }: Props) {
  const { items, externalContent } = day.playlist
  const styles = useStyles()
  // Selects just the id, so that other changes in the player's state do not render the day again.
  const currentPlaylistItemId = useAppSelector(({ player }) => player.currentTrack.id)
  // Only an unsaved copy takes its passages from here; for a saved plan the value is undefined and
  // `items` stand alone.
  const translated = plan.draft ? plan.translationData?.[index] : undefined

  const data = useMemo(() => {
    // An entry with a `translationItem` becomes that item and counts as having audio. One without
    // it keeps its source fields except `id`, which is destructured just to leave it out, and is
    // marked as having no audio.
    const rows = getMappedPlaylistItems({
      items,
      // `getMappedPlaylistItems` takes a passage without an id for one that the chosen Bible lacks.
      temporaryItems: translated?.map(({ translationItem, id, ...source }) =>
        translationItem ? { ...translationItem, hasAudio: true } : { ...source, hasAudio: false },
      ),
      isCurrentPlaylist: isInPlayer,
      currentPlaylistItemId,
      // A passage that is neither completed nor has audio gets no action. The defaults make
      // missing values count as not completed and as a duration of 0.
      renderActionItem: ({ completed = false, duration = 0, ...item }) =>
        (completed || hasItemAudio(item)) && (
          <PlaylistActionItem isForPlans {...{ completed, duration }} />
        ),
    })
    // The rows are wrapped in a single section, so `data` has one entry however many passages
    // there are.
    return [{ data: rows }]
  }, [items, translated, isInPlayer, currentPlaylistItemId])

  // The list does not scroll itself because it sits inside the screen's vertical `ScrollView`. For
  // the link, `!!` turns an empty string into false, as React Native expects strings to be inside
  // a `Text`.
  return (
    <>
      <View style={styles.heading}>
        <Text variant="subtitleTwo" role="heading">
          {translateText('daySelectedOfTotal', { selected: index + 1, total: plan.days.length })}
        </Text>
        <Text variant="bodyTextTwo" color="secondaryText" testID="plan-day-status">
          {translateText(getDayStatus(day, plan))}
        </Text>
      </View>
      <List
        testID="plan-playlist-items-list"
        data={data}
        scrollable={false}
        hasSections={false}
        onItemPressed={handlers.onItemPress}
        onVerifiedIconPress={handlers.onVerifiedIconPress}
        ListEmptyComponent={
          <EmptyList
            hasImage={false}
            title={translateText('dayNumberIsEmpty', { number: index + 1 })}
            subtitle={translateText('addYourFavoriteVersesOr')}
            buttonProps={{
              text: translateText('goToBible'),
              onPress: () => openTab(Routes.TABS_BIBLE),
            }}
            containerStyle={styles.empty}
          />
        }
      />
      {!!externalContent && (
        <Button
          testID="account-bonus-content"
          type={ButtonTypes.GHOST_LIGHT}
          text={translateText('viewBonusContent')}
          analyticsName="planBonusContent"
          onPress={() => openUrl(externalContent)}
          style={styles.bonus}
        />
      )}
    </>
  )
}

/**
 * A minimum height rather than a fixed one lets the heading grow with larger system fonts.
 */
const useStyles = makeStyles((colors) => ({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: vs(52),
    paddingHorizontal: layout.SCREEN_MARGIN,
    borderBottomWidth: 1,
    borderColor: colors.tint,
  },
  empty: { paddingTop: vs(32) },
  bonus: { marginHorizontal: layout.SCREEN_MARGIN },
}))
