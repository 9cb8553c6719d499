import { useImperativeHandle, useRef } from 'react'
import type { ViewInstance } from 'react-native'

import type { UseCellRef } from './types'

const ESTIMATED_HEIGHT = 100

/**
 * In browsers the cells of a covered screen have no height, so its list would render every row.
 * Until the screen shows again, they report their last height instead.
 */
export const useCellRef: UseCellRef = (listsRef) => {
  const ref = useRef<ViewInstance>(null)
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
    } as unknown as ViewInstance
  }, [])
  return ref
}
