import { useEffect, useRef } from 'react'
import { View } from 'react-native'

/** Phones cannot measure a piece of running text, but they can measure a view inside it. */
export function VerseAnchor({ onPlaced }: { onPlaced: (anchor: View) => void }) {
  const anchor = useRef<View>(null)

  useEffect(() => {
    if (anchor.current) onPlaced(anchor.current)
  }, [onPlaced])

  return <View ref={anchor} collapsable={false} />
}
