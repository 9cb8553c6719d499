/*
 * Shows an error icon and a short reason, which depends on whether the device is connected.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/Icon'
import { AlertText } from '@/components/AlertText'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { s } from '@/theme/scale'

/** One line that says why there is no sound. */
export function PlaybackFailure({ color }: { color: string }) {
  const { isConnected } = useHasConnection()
  return (
    <View style={styles.failure}>
      <Icon name="error" size={s(16)} color={color} />
      <AlertText variant="caption" numberOfLines={1} style={[styles.text, { color }]}>
        {translateText(isConnected ? 'tryAgainLater' : 'noNetworkConnection')}
      </AlertText>
    </View>
  )
}

/**
 * Both the row and its text may shrink, so that a long translation is cut off within its line
 * instead of pushing out its neighbours, such as the times under the seek bar.
 */
const styles = StyleSheet.create({
  failure: { flexDirection: 'row', flexShrink: 1, alignItems: 'center', gap: s(6) },
  text: { flexShrink: 1 },
})
