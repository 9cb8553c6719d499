import { type Ref, useImperativeHandle, useRef } from 'react'
import { ScrollView, type ScrollViewProps } from 'react-native'

import { useMouseScrolling } from '@/platform/mouseScrolling/useMouseScrolling'

interface Props extends ScrollViewProps {
  /** For strips of tabs. Over cards in the middle of a page, the wheel scrolls the page. */
  followsWheel?: boolean
  ref?: Ref<ScrollView>
}

/** A row that scrolls sideways, also with a plain mouse. */
export function HorizontalScrollView({ followsWheel = false, ref, ...props }: Props) {
  const row = useRef<ScrollView>(null)
  useImperativeHandle(ref, () => row.current as ScrollView)
  useMouseScrolling(row, followsWheel)

  return <ScrollView {...props} ref={row} horizontal showsHorizontalScrollIndicator={false} />
}
