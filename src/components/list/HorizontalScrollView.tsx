import { type Ref, useImperativeHandle, useRef } from 'react'
import { ScrollView, type ScrollViewProps, type ScrollViewInstance } from 'react-native'

import { useMouseScrolling } from '@/platform/mouseScrolling/useMouseScrolling'

interface Props extends ScrollViewProps {
  /** For strips of tabs. Over cards in the middle of a page, the wheel scrolls the page. */
  followsWheel?: boolean
  ref?: Ref<ScrollViewInstance>
}

/** A row that scrolls sideways, also with a plain mouse. */
export function HorizontalScrollView({ followsWheel = false, ref, ...props }: Props) {
  const row = useRef<ScrollViewInstance>(null)
  useImperativeHandle(ref, () => row.current as ScrollViewInstance)
  useMouseScrolling(row, followsWheel)

  return <ScrollView {...props} ref={row} horizontal showsHorizontalScrollIndicator={false} />
}
