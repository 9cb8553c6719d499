import { useEffect, useState } from 'react'
import { View } from 'react-native'

import { BottomSheet } from '@/components/overlays/BottomSheet'
import { Button } from '@/components/controls/Button'
import { Icon } from '@/components/Icon'
import { AlertText } from '@/components/AlertText'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { copyText } from '@/platform/clipboard/clipboard'
import type { ShareResult } from '@/platform/shareSheet/types'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme } from '@/theme/palettes'
import { s, vs } from '@/theme/scale'

import { registerShareSheet, type ShareOffer } from './ownShareSheet'

/** Shows a message and copies it, where the device has no share sheet. Mounted by the root. */
export function ShareSheet() {
  const styles = useStyles()
  const [offer, setOffer] = useState<ShareOffer & { isClosed?: true; hasCopyFailed?: true }>()

  useEffect(() => registerShareSheet(setOffer), [])
  if (!offer) return null

  const close = (result: ShareResult) => {
    offer.settle(result)
    setOffer({ ...offer, isClosed: true })
  }

  const copy = async () => {
    if (await copyText(offer.message)) close('shared')
    else setOffer((shown) => shown && { ...shown, hasCopyFailed: true })
  }

  return (
    <BottomSheet
      testID="share-sheet"
      aria-label={translateText('share')}
      visible={!offer.isClosed}
      onClose={() => close('dismissed')}
    >
      <View style={styles.content}>
        <Text variant="headingSix" role="heading">
          {translateText('share')}
        </Text>
        <Text selectable testID="share-message" variant="bodyTextTwo" style={styles.message}>
          {offer.message}
        </Text>
        {offer.hasCopyFailed && (
          <AlertText variant="caption">{translateText('anUnknownErrorOccurredPlease')}</AlertText>
        )}
        <View style={styles.buttons}>
          <Button
            type={ButtonTypes.FLAT_LIGHT}
            text={translateText('close')}
            onPress={() => close('dismissed')}
            style={styles.button}
          />
          {/* The dictionaries have no word for it, since phones bring their own sheet. */}
          <Button type={ButtonTypes.RAISED_BRAND} text="Copy" onPress={copy} style={styles.button}>
            <Icon name="content-copy" color={darkTheme.page} />
          </Button>
        </View>
      </View>
    </BottomSheet>
  )
}

const useStyles = makeStyles((colors) => ({
  content: { gap: vs(12), paddingHorizontal: s(24) },
  message: { padding: s(14), borderRadius: s(12), backgroundColor: colors.page },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: s(8) },
  button: { minWidth: s(88), marginVertical: vs(4) },
}))
