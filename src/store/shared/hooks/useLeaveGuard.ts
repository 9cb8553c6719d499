import { useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useRef } from 'react'

import { hideQuestion } from '@/core/dialog'
import { Routes } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { askBeforeReload } from '@/platform/browser/askBeforeReload'

type Leave = () => void

/** Returns true to keep the screen open; `leave` then closes it later. */
type Guard = (leave: Leave) => boolean

/** The guards of the editors that are open over the tabs. */
const guards = new Set<Guard>()

/** Runs a task that closes what is open over the tabs, once the editors there have agreed. */
export function afterEditing(task: Leave) {
  hideQuestion()
  if (![...guards].some((guard) => guard(task))) task()
}

/**
 * Asks an editor before anything closes it: its header, the back button, a gesture or a link. A reload
 * of the page waits for no editor, so the browser asks as long as `isUnsaved`.
 */
export function useLeaveGuard(isUnsaved: boolean, guard: Guard) {
  const navigation = useNavigation<ScreenNavigation>()
  // If "back" is pressed twice, only the later press counts, or the next screen would close too.
  const lastLeave = useRef<Leave>(undefined)
  const isLeaving = useRef(false)

  const holds = useEffectEvent((leave: Leave) => {
    if (!isUnsaved || isLeaving.current) return false
    lastLeave.current = leave
    return guard(() => {
      if (lastLeave.current !== leave) return
      isLeaving.current = true
      leave()
      isLeaving.current = false
    })
  })

  useEffect(
    () =>
      navigation.addListener('beforeRemove', (event) => {
        if (holds(() => navigation.dispatch(event.data.action))) event.preventDefault()
      }),
    [navigation],
  )
  useEffect(() => {
    if (navigation.getState().routes[0]?.name !== Routes.TABBED_APP) return
    const ask: Guard = (leave) => holds(leave)
    guards.add(ask)
    return () => void guards.delete(ask)
  }, [navigation])
  useEffect(() => (isUnsaved ? askBeforeReload() : undefined), [isUnsaved])
}
