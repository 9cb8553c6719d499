/*
 * Puts the clean-up off until the app is idle, so that walking through the stored records does not
 * hold up the launch.
 */
import { useEffect } from 'react'

import { whenIdle } from '@/core/utils/whenIdle'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { dropUnneededBibles } from './dropUnneededBibles'

/** Runs `dropUnneededBibles` once after each launch. */
export function useBibleCleanup() {
  const dispatch = useAppDispatch()
  useEffect(() => void whenIdle().then(() => dispatch(dropUnneededBibles())), [dispatch])
}
