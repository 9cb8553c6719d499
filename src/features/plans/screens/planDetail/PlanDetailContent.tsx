/*
 * Lays out a loaded plan and connects its parts. `usePlanDetail` holds the selected day, and its
 * `selectDay` goes both to the strip and to `usePlanPlayback`, so a tap and the playback move the
 * same selection. Pressing the main button or a passage leads to playback or, in a saved plan that
 * has not been started, to the date picker. The picker is driven by `datePurpose`, which the menu
 * sets as well.
 */
import { memo, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Button } from '@/components/controls/Button'
import type { PlaylistItemRow } from '@/components/rows/playlistItemRows'
import { TextTooltip } from '@/components/overlays/TextTooltip'
import { ButtonTypes } from '@/core/appTypes'
import type { Plan } from '@/core/records/plan'
import { Routes } from '@/core/routes'
import { useVerifiedTooltip } from '@/features/catalogue/lists/useVerifiedTooltip'
import { useChooseTranslation } from '@/features/catalogue/useChooseTranslation'
import { useHasMiniPlayer } from '@/features/player/miniPlayerHooks'
import { translateText } from '@/i18n/translate'
import { useUnregisteredUserCallback } from '@/store/shared/hooks/useUnregisteredUserCallback'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { DayStrip } from './DayStrip'
import { PlanDayItems } from './PlanDayItems'
import { PlanDetailHeader } from './PlanDetailHeader'
import { PlanMenu } from './PlanMenu'
import { ReminderRow } from './ReminderRow'
import { SaveCopyButton } from './SaveCopyButton'
import { StartDatePicker, type DatePurpose } from './StartDatePicker'
import { usePlanDetail } from './usePlanDetail'
import { usePlanPlayback } from './usePlanPlayback'

interface Props {
  plan: Plan
  /**
   * Also true for every translated copy, whoever wrote the plan that it was made from.
   */
  isSelfAuthored: boolean
  /** Given for a translated copy: the plan that it was made from. */
  sourceId: string | undefined
}

/** A plan that has been loaded. */
export const PlanDetailContent = memo(function PlanDetailContent(props: Props) {
  const { plan, isSelfAuthored, sourceId } = props
  const styles = useStyles()
  const playerHeight = useHasMiniPlayer() ? layout.MINI_PLAYER_HEIGHT : 0
  // Adds up what covers the bottom of the screen, the system's inset and the mini player if there
  // is one, so that the last row can be scrolled clear of both.
  const paddingBottom = useSafeAreaInsets().bottom + playerHeight + vs(12)
  const { screenRef, tooltipData, handleShowTooltip, handleHideTooltip } = useVerifiedTooltip()
  const { status, day, selectedIndex, selectDay } = usePlanDetail(plan)
  const playback = usePlanPlayback(plan, selectDay)
  // Undefined means that no date is being asked for. A press in a plan that has not been started
  // sets "start", the menu sets "change", and closing the picker clears it.
  const [datePurpose, setDatePurpose] = useState<DatePurpose>()
  // Decides whether a pressed passage moves the player within its present queue or starts the day.
  const isDayInPlayer = day?.playlistId === playback.playingDayId
  // While one of these requests runs, the main button shows that it is loading and passages do not
  // respond.
  const isChanging = plan.state.starting || plan.state.resetting || plan.state.stopping

  // Another translation starts from the source, which has passages that the copy may lack.
  const onTranslatePress = useChooseTranslation(
    ({ abbr: bibleId }) => [
      Routes.TEMPORARY_PLAN,
      { translation: { planId: sourceId ?? plan.id, bibleId }, planName: plan.name },
    ],
    sourceId !== undefined,
  )

  // For a plan that has not been started this sends nothing yet. It opens the picker, which
  // receives `continuePlan` as `onStartToday`.
  const onStartContinuePress = useUnregisteredUserCallback(() => {
    if (status.isStarted) playback.continuePlan()
    else setDatePurpose('start')
  })

  // The order of the checks matters. A day that is already in the player is only skipped within,
  // so it is not started over. Next, a started plan or an unsaved copy starts the selected day at
  // the pressed passage. What remains is a saved plan without a start, which asks for a date; the
  // pressed passage is not remembered for later.
  const playItem = useUnregisteredUserCallback((itemId: string) => {
    // The plan may be about to stop, and would then close the reader.
    if (isChanging) return
    if (isDayInPlayer) playback.skipToItem(itemId)
    // An unsaved copy can be played, but not started.
    else if (day && (status.isStarted || plan.draft)) playback.startDay(day, itemId)
    else setDatePurpose('start')
  })
  // Rows without audio ignore the press. The id is made a string because that is what `playItem`
  // takes.
  const onItemPress = ({ id, hasAudio }: PlaylistItemRow) => hasAudio && playItem(String(id))

  // An unsaved copy gets the save button and no menu. A saved plan has the menu, and its main
  // button until it is completed. Without a selected day everything below the header is left out.
  // The tooltip lies outside the `ScrollView` and does not move with the content, so a drag hides
  // it before it can part from its icon.
  return (
    <View ref={screenRef} style={styles.screen} testID="plan-detail">
      <ScrollView
        bounces={false}
        onScrollBeginDrag={handleHideTooltip}
        contentContainerStyle={{ paddingBottom }}
      >
        <PlanDetailHeader
          planName={plan.name}
          planUserName={plan.user?.name}
          isSelfAuthored={isSelfAuthored}
        >
          {plan.draft && <SaveCopyButton plan={plan} />}
          {!plan.draft && !status.isCompleted && (
            <Button
              testID="plan-detail-start-button"
              type={ButtonTypes.RAISED_BRAND}
              text={translateText(status.isStarted ? 'continuePlan' : 'startPlan')}
              analyticsName={status.isStarted ? 'planContinue' : 'planStart'}
              analyticsAttributes={{ planId: plan.id, isSelfAuthored }}
              disabled={status.isEmpty}
              isLoading={isChanging}
              onPress={onStartContinuePress}
            />
          )}
          <Button
            testID="plan-detail-translate-button"
            type={ButtonTypes.GHOST_LIGHT}
            text={translateText('changeBibleOrLanguage')}
            analyticsName="filmLanguage"
            onPress={onTranslatePress}
            style={styles.translate}
          />
        </PlanDetailHeader>
        {day && (
          <>
            <ReminderRow plan={plan} status={status} />
            <View style={styles.divider} />
            <DayStrip {...{ plan, status, selectedIndex }} onSelect={selectDay} />
            <PlanDayItems
              {...{ plan, day, onItemPress }}
              index={selectedIndex}
              isInPlayer={isDayInPlayer}
              onVerifiedIconPress={handleShowTooltip}
            />
          </>
        )}
      </ScrollView>
      {!plan.draft && (
        <PlanMenu
          {...{ plan, status, isSelfAuthored }}
          onChangeStartDate={() => setDatePurpose('change')}
        />
      )}
      <StartDatePicker
        plan={plan}
        purpose={datePurpose}
        onClose={() => setDatePurpose(undefined)}
        onStartToday={playback.continuePlan}
      />
      <TextTooltip {...tooltipData} onClose={handleHideTooltip} />
    </View>
  )
})

/**
 * The margin above the translate button equals the one in `InactiveButtons`, so the button keeps
 * its place when the plan replaces the placeholder.
 */
const useStyles = makeStyles((colors) => ({
  screen: { flex: 1 },
  translate: { marginTop: vs(4) },
  divider: { height: 1, backgroundColor: colors.tint },
}))
