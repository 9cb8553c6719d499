import { useEffect } from 'react'

import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'
import { setConnectionWarningTime } from '@/store/shared/networkActions'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

/** Warns a listener on a 2G connection, at most once in twelve hours. */
export function usePoorConnectionNotice(isPlaying: boolean) {
  const dispatch = useAppDispatch()
  const isSlow = useAppSelector(({ network }) => network.details.cellularGeneration === '2g')
  const quietUntil = useAppSelector(({ network }) => network.connectionWarningTimestamp)

  useEffect(() => {
    if (!isPlaying || !isSlow || Date.now() <= quietUntil) return
    dispatch(setConnectionWarningTime(Date.now()))
    show({
      title: translateText('slowConnection'),
      supportingText: translateText('contentMayBeSlowTo'),
    })
  }, [dispatch, isPlaying, isSlow, quietUntil])
}
