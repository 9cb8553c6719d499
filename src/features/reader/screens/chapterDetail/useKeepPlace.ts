import { type RefObject, useRef } from 'react'
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance } from 'react-native'

import type { VerseAppearance } from '../../text/useVerseAppearance'

/** Keeps the same verses on screen when the font, the text size or the width changes. */
export function useKeepPlace(
  scrollRef: RefObject<ScrollViewInstance | null>,
  appearance: VerseAppearance,
) {
  const offset = useRef(0)
  const last = useRef({ width: 0, height: 0, appearance })

  return {
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      offset.current = nativeEvent.contentOffset.y
    },
    onContentSizeChange(width: number, height: number) {
      // A covered screen has no size in a browser.
      if (!height) return
      const { current: before } = last
      last.current = { width, height, appearance }
      const isReset = before.width !== width || before.appearance !== appearance
      if (before.height && isReset) {
        scrollRef.current?.scrollTo({
          y: (offset.current * height) / before.height,
          animated: false,
        })
      }
    },
  }
}
