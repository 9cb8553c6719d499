import { useLayoutEffect, useRef, type Ref } from 'react'
import { View, type ViewProps, type ViewInstance } from 'react-native'

import { useCellRef } from '@/platform/cellRef/useCellRef'

/**
 * The container of a recycled row. Its size is reported shortly after it is measured; if the list
 * has shrunk since, FlashList would throw for an index that no longer exists.
 */
export function ListCell({
  ref,
  style,
  onLayout,
  children,
}: ViewProps & { ref?: Ref<ViewInstance> }) {
  const viewRef = useCellRef(ref)
  const report = useRef(onLayout)
  useLayoutEffect(() => {
    report.current = onLayout
    return () => {
      report.current = undefined
    }
  }, [onLayout])

  return (
    <View ref={viewRef} style={style} onLayout={(event) => report.current?.(event)}>
      {children}
    </View>
  )
}
