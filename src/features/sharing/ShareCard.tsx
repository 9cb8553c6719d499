import { View } from 'react-native'
import Svg, { Circle, Path } from 'react-native-svg'

import { Icon } from '@/components/Icon'
import { showNoContent } from '@/components/failures/showNoContent'
import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import { ShareTypes } from '@/core/appTypes'
import { log } from '@/core/utils/log'
import { userTrackTunk } from '@/features/session/userActions'
import { translateText } from '@/i18n/translate'
import { copyText } from '@/platform/clipboard/clipboard'
import { isRTL } from '@/platform/direction/direction'
import { deviceLocale } from '@/platform/locale/locale'
import { push } from '@/platform/push/push'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme as colors } from '@/theme/palettes'
import { ms, vs } from '@/theme/scale'

import { BannerBackground } from './BannerBackground'
import { share } from './share'

/** Support asks for this id to send a test message to one device. */
function copySubscriptionId() {
  push.getSubscriptionId().then(copyText, (error: unknown) => log('No subscription id', error))
}

/** Invites the user to share the app. Without `countryId`, the device's country is reported. */
export function ShareCard({ countryId }: { countryId?: string | null }) {
  const styles = useStyles()
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const language = useAppSelector((state) => state.settings.displayLanguageName)
  const invitation = translateText('shareLumoraApp')

  function shareApp() {
    if (!isConnected) return showNoContent('connectToANetworkTo')
    void share({ type: ShareTypes.APP, id: 'share-app', title: 'Lumora Bible App' })
    const country = countryId || deviceLocale.country() || ''
    void dispatch(userTrackTunk({ origin: 'Share Button', country, language }))
  }

  return (
    <Touchable
      testID="share-card"
      aria-label={invitation}
      rippleColor={colors.brandTint}
      onPress={shareApp}
      onLongPress={copySubscriptionId}
      style={styles.card}
    >
      <BannerBackground />
      <View style={isRTL() && styles.mirrored}>
        <Svg width={ms(44)} height={ms(44)} viewBox="0 0 44 44">
          <Path d="M9 26h6l3 11h-5Z" fill={colors.brandDark} />
          <Circle cx={7} cy={21} r={6} fill={colors.teal} />
          <Path d="M7 15h8l14-7v26l-14-7H7Z" fill={colors.teal} />
          <Path d="M15 15l14-7v26l-14-7Z" fill={colors.ivory} />
          <Path
            d="M30 8v26M36 14l4-3M37 21h5M36 28l4 3"
            stroke={colors.teal}
            strokeWidth={3}
            strokeLinecap="round"
          />
        </Svg>
      </View>
      <Text variant="subtitleTwo" style={styles.invitation}>
        {invitation}
      </Text>
      <View style={styles.shareButton}>
        <Icon name="share" size={ms(20)} color={colors.text} />
      </View>
    </Touchable>
  )
}

const useStyles = makeStyles(() => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: ms(12),
    minHeight: vs(88),
    padding: ms(12),
    borderRadius: 5,
  },
  mirrored: { transform: [{ scaleX: -1 }] },
  invitation: { flex: 1, minWidth: 0, lineHeight: ms(20), color: colors.darkText },
  shareButton: {
    alignItems: 'center',
    justifyContent: 'center',
    width: ms(40),
    height: ms(40),
    borderRadius: ms(20),
    backgroundColor: colors.page,
    boxShadow: '0 2px 6px #00000040',
  },
}))
