import { useImperativeHandle, useRef } from 'react'
import type { View } from 'react-native'

import type { UseCellRef } from './types'

const ESTIMATED_HEIGHT = 100

/**
 * In a browser the cells of a covered screen measure nothing, so its list would find room for every
 * row and mount them all. Meanwhile a cell reports the height that it had last.
 */
export const useCellRef: UseCellRef = (listsRef) => {
  const ref = useRef<View>(null)
  useImperativeHandle(listsRef, () => {
    const element = ref.current as unknown as HTMLElement
    let height = ESTIMATED_HEIGHT
    return {
      get clientWidth() {
        return element.clientWidth
      },
      get clientHeight() {
        if (element.offsetParent) height = element.clientHeight
        return height
      },
    } as unknown as View
  }, [])
  return ref
}
