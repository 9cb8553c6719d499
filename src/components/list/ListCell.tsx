import { useLayoutEffect, useRef, type Ref } from 'react'
import { View, type ViewProps } from 'react-native'

/**
 * The box around a recycled row. Its size is reported a moment after it was measured; if the list
 * has shrunk since, FlashList would throw at a report for a position that is no longer there.
 */
export function ListCell({ ref, style, onLayout, children }: ViewProps & { ref?: Ref<View> }) {
  const report = useRef(onLayout)
  useLayoutEffect(() => {
    report.current = onLayout
    return () => {
      report.current = undefined
    }
  }, [onLayout])

  return (
    <View ref={ref} style={style} onLayout={(event) => report.current?.(event)}>
      {children}
    </View>
  )
}
