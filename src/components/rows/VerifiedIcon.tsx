import { useRef } from 'react'
import { Image, Pressable, type ViewInstance } from 'react-native'

import { translateText } from '@/i18n/translate'
import { isWeb } from '@/platform/os/os'
import emblem from '@/resources/images/verified.png'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

/** Receives the badge's view, to measure where a tooltip belongs. */
export type VerifiedIconPress = (badge: ViewInstance) => void

/** The badge of an approved translation. Without a callback, presses pass through it. */
export function VerifiedIcon({ onIconPress }: { onIconPress?: VerifiedIconPress }) {
  const styles = useStyles()
  const badge = useRef<ViewInstance>(null)
  return (
    <Pressable
      ref={badge}
      // Not "button": it is usually inside a row, and a browser allows no button in a button.
      // eslint-disable-next-line no-restricted-syntax -- `role` has no such value
      accessibilityRole="imagebutton"
      // Browsers know no such role either, and name nothing without one.
      role={isWeb ? 'img' : undefined}
      aria-label={translateText('approvedTranslation')}
      hitSlop={s(8)}
      onPress={() => badge.current && onIconPress?.(badge.current)}
      tabIndex={onIconPress ? 0 : -1}
      style={[styles.box, !onIconPress && styles.inert]}
      testID="verified-icon"
    >
      <Image source={emblem} resizeMode="contain" style={styles.emblem} />
    </Pressable>
  )
}

const useStyles = makeStyles(() => ({
  box: { paddingHorizontal: s(8), paddingVertical: s(4), marginVertical: -s(4) },
  inert: { pointerEvents: 'none' },
  emblem: { width: s(16), height: s(14) },
}))
