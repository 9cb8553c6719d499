/*
 * Sends one item to a day of a plan and then closes. The plan is loaded first; with several days a
 * pressed row starts the sending, and with a single day an effect does so without a press. Both
 * ways go through `addTo`, so success and refusal are handled in one place.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import { List } from '@/components/list/List'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { reportFailure } from '@/components/failures/reportFailure'
import { getMappedPlanDays } from '@/components/rows/planRows'
import { useSendOnce } from '@/components/controls/useSendOnce'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { useAppDispatch, useAppStore } from '@/store/shared/storeHooks'

import { addToPlanDay } from '../../planDayActions'
import { useGetPlan } from '../../planHooks'
import { PlanLoadFailure } from '../../PlanLoadFailure'
import { getUserPlan } from '../../planSelectors'

/** Adds passages to the day that the user chooses. If the plan has only one day, that is used. */
export function AddToPlanDay({ navigation, route }: ScreenProps<'ADD_TO_PLAN_DAY'>) {
  const { planId, planName, itemToAdd } = route.params
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const listEnd = useSafeListEnd()
  const { plan, hasFailed, isGone } = useGetPlan(planId)
  const { isSending, sendOnce } = useSendOnce()
  // Set by a refusal and not cleared again while the screen is mounted. It turns `hasNoChoice`
  // off, so a plan with one day then shows its list for another try instead of sending again by
  // itself.
  const [wasRefused, setWasRefused] = useState(false)

  useScreenTitle(translateText('addToName', { name: plan?.name ?? planName ?? '' }))

  function close() {
    // A user without plans comes straight from the editor of the first one, not from the list.
    const isAboveList = navigation.getState().routes.at(-2)?.name === Routes.ADD_TO_PLAN
    // The user may have left while the request was under way, and a pop would then close some
    // other screen. Popping two also removes the list of plans beneath.
    if (navigation.isFocused()) navigation.pop(isAboveList ? 2 : 1)
  }

  const addTo = (planPlaylistId: string) =>
    sendOnce(async () => {
      const adding = dispatch(addToPlanDay({ planId, planPlaylistId, item: itemToAdd }))
      const { ok } = await reportFailure(adding)
      if (ok) close()
      else setWasRefused(true)
      return ok
    })

  const days = plan?.days
  const hasNoChoice = !wasRefused && days?.length === 1
  const isReloading = plan?.state.loading
  // An effect event sees the latest `addTo` and `planId` without making them dependencies, so a
  // new function at each render does not start another sending.
  const addToOnlyDay = useEffectEvent(() => {
    // Reads the store, since the plan may have begun to reload after this render, and get more
    // days.
    const stored = getUserPlan(store.getState(), planId)
    // A plan that is reloading is skipped here. When the reload ends, `isReloading` changes and
    // the effect tries again; if a second day has arrived by then, `hasNoChoice` is false and the
    // list appears.
    if (stored?.days[0] && !stored.state.loading) void addTo(stored.days[0].playlistId)
  })
  useEffect(() => {
    if (hasNoChoice) addToOnlyDay()
  }, [hasNoChoice, isReloading])

  const data = useMemo(() => [{ data: getMappedPlanDays(days ?? []) }], [days])

  if (hasFailed) return <PlanLoadFailure isGone={isGone} />
  // `hasNoChoice` keeps a list of one row from flashing up before the effect has sent the item.
  if (!plan || hasNoChoice || isSending) return <LoadingIndicator />
  return (
    <List
      data={data}
      hasSections={false}
      onItemPressed={({ playlistId }) => void addTo(playlistId)}
      contentContainerStyle={listEnd}
      testID="plan-days-list"
    />
  )
}
