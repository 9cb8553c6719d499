import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { TOOLTIP_HEIGHT } from './placeVerseTooltip'

const SHIELD_MS = 400

interface Props {
  /** What the tooltip shows; undefined while it is closed. */
  content: 'buttons' | 'colors' | undefined
  top: number | undefined
}

/**
 * Stands where the tooltip has just changed or closed. The second press of a double press lands here,
 * and not on a colour or on the verse behind.
 */
export function TooltipShield({ content, top }: Props) {
  const [last, setLast] = useState({ content, top })
  const [shieldTop, setShieldTop] = useState<number>()
  if (last.content !== content || last.top !== top) {
    setLast({ content, top })
    if (last.content !== content) setShieldTop(last.top)
  }

  useEffect(() => {
    if (shieldTop === undefined) return
    const timer = setTimeout(() => setShieldTop(undefined), SHIELD_MS)
    return () => clearTimeout(timer)
  }, [shieldTop, content])

  if (shieldTop === undefined) return null
  return <View collapsable={false} style={[styles.shield, { top: shieldTop }]} />
}

const styles = StyleSheet.create({
  shield: { position: 'absolute', start: 0, end: 0, height: TOOLTIP_HEIGHT },
})
