import { ScrollView, View } from 'react-native'

import { TabHeader } from '@/components/header/TabHeader'
import { Text } from '@/components/Text'
import { MiniPlayerSpace } from '@/features/player/MiniPlayerSpace'
import { TabSnackbar } from '@/features/player/TabSnackbar'
import { ShareCard } from '@/features/sharing/ShareCard'
import { device } from '@/platform/device/device'
import { useGetUser } from '@/store/shared/hooks/useGetUser'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { AccountSection } from './AccountSection'
import { LogOutButton } from './LogOutButton'
import { MoreSection } from './MoreSection'
import { SettingsSection } from './SettingsSection'
import { UnregisteredCard } from './UnregisteredCard'
import { useAccount } from './useAccount'

/** The first screen of the Account tab. */
export function AccountContainer() {
  const styles = useStyles()
  const { connection, snackbar, onResetCachePressed } = useAccount()
  const user = useGetUser()
  const isGuest = user.id === undefined

  return (
    <View style={styles.screen}>
      <ScrollView>
        <TabHeader title="myAccount" />
        {isGuest ? <UnregisteredCard /> : <AccountSection {...connection} user={user} />}
        <SettingsSection {...connection} isGuest={isGuest} />
        <MoreSection {...connection} onResetCachePressed={onResetCachePressed} />
        <View style={styles.foot}>
          <ShareCard countryId={user.profile?.countryId} />
          {!isGuest && <LogOutButton disabled={connection.isOffline} />}
          <Text variant="caption" color="secondaryText" style={styles.version}>
            {`v${device.appVersion}`}
          </Text>
        </View>
        <MiniPlayerSpace extra={32} />
      </ScrollView>
      <TabSnackbar {...snackbar} testID="account-snackbar" />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  screen: { flex: 1 },
  foot: { gap: vs(12), marginTop: vs(20), paddingHorizontal: layout.SCREEN_MARGIN },
  version: { textAlign: 'center' },
}))
