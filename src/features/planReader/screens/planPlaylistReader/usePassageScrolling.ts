import { useIsFocused } from '@react-navigation/native'
import type { FlashListRef } from '@shopify/flash-list'
import { useCallback, useEffect, useEffectEvent, useRef } from 'react'

import type { PlaylistItem } from '@/core/records/playlist'
import { useLatest } from '@/core/utils/useLatest'
import { useIsPlaying } from '@/features/player/usePlayback'
import { useAppSelector } from '@/store/shared/storeHooks'
import { vs } from '@/theme/scale'

/** The space left above the playing verse. */
const HEADROOM = 90

/** Opens the list at a passage, by default the playing one, and scrolls along with the audio. */
export function usePassageScrolling(items: PlaylistItem[], openedItemId: string | undefined) {
  const listRef = useRef<FlashListRef<PlaylistItem>>(null)
  const currentId = useAppSelector(({ player }) => player.currentTrack.id)
  const autoScroll = useAppSelector(({ settings }) => settings.autoScroll)
  const isPlaying = useIsPlaying()
  // In a browser, a screen that is covered by another has no layout to measure.
  const isFollowing = useIsFocused() && autoScroll && isPlaying

  function scrollToItem(itemId: string | undefined, animated: boolean) {
    const index = items.findIndex(({ id }) => id === itemId)
    if (index > 0) void listRef.current?.scrollToIndex({ index, animated })
    else if (index === 0) listRef.current?.scrollToOffset({ offset: 0, animated })
  }

  const lastShownId = useRef(isPlaying ? currentId : (openedItemId ?? currentId))
  const showCurrent = useEffectEvent(() => {
    if (lastShownId.current !== currentId) scrollToItem(currentId, true)
    lastShownId.current = currentId
  })
  useEffect(() => {
    if (isFollowing) showCurrent()
  }, [isFollowing, currentId])

  // Read at call time, so that the passages keep the same callback.
  const latest = useLatest({ items, isFollowing })
  const onVerseChange = useCallback(
    (itemId: string, y: number) => {
      const list = listRef.current
      const index = latest.current.items.findIndex(({ id }) => id === itemId)
      if (!list || index < 0 || !latest.current.isFollowing) return
      const top = list.getFirstItemOffset() + (list.getLayout(index)?.y ?? 0)
      list.scrollToOffset({ offset: Math.max(top + y - vs(HEADROOM), 0), animated: true })
    },
    [latest],
  )

  return { listRef, onVerseChange, onLoad: () => scrollToItem(openedItemId ?? currentId, false) }
}
