import { useState } from 'react'
import { View } from 'react-native'

import { Icon } from '@/components/Icon'
import { SectionHeader } from '@/components/list/SectionHeader'
import { reportFailure } from '@/components/failures/reportFailure'
import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { SocialProviderTypes } from '@/core/appTypes'
import { navigate } from '@/core/navigationRef'
import type { SessionUser } from '@/core/records/user'
import { Routes } from '@/core/routes'
import { createAccount, deleteAccount, getAccounts } from '@/features/session/linkedAccountActions'
import { translateText } from '@/i18n/translate'
import { useAppDispatch } from '@/store/shared/storeHooks'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'
import { useAppDimensions } from '@/theme/useAppDimensions'

import { getSocialIdentity } from '../../signIn/getSocialIdentity'
import { GoogleLogo } from '../../signIn/GoogleLogo'
import { AccountRow } from './AccountRow'
import { getShownName } from './getShownName'
import type { Connection } from './useAccount'
import { useGetSocialAccounts } from './useGetSocialAccounts'

interface Props extends Connection {
  user: SessionUser
}

export function AccountSection({ user, isOffline, guard }: Props) {
  const styles = useStyles()
  const colors = useColors()
  const dispatch = useAppDispatch()
  const { width } = useAppDimensions()
  const { accounts, isLoading, hasFailed } = useGetSocialAccounts()
  const [openProvider, setOpenProvider] = useState<SocialProviderTypes>()
  const editAccount = translateText('editAccount')

  async function link(provider: SocialProviderTypes) {
    setOpenProvider(provider)
    const identity = await dispatch(getSocialIdentity(provider))
    setOpenProvider(undefined)
    return identity && dispatch(createAccount(identity))
  }

  async function onSocialAccountUpdate(providerId: SocialProviderTypes) {
    const isLinked = accounts[providerId].id !== undefined
    const outcome = await (isLinked ? dispatch(deleteAccount({ providerId })) : link(providerId))
    if (outcome?.ok === false) showUnreportedFailure(outcome.error)
  }

  const loadAccounts = () => reportFailure(dispatch(getAccounts()))

  const socialRow = (provider: SocialProviderTypes) => ({
    testID: `${provider}-account`,
    isOn: accounts[provider].id !== undefined,
    disabled: isLoading || accounts[provider].state.loading || provider === openProvider,
    isGreyed: isOffline || hasFailed,
    // Until the accounts are known, a press must neither link nor unlink one.
    onPress: guard(hasFailed ? loadAccounts : () => onSocialAccountUpdate(provider)),
  })

  return (
    <SectionHeader title={translateText('account')}>
      <AccountRow
        testID="account-edit-account"
        title={editAccount}
        detail={getShownName(user, editAccount, width)}
        onPress={() => navigate(Routes.EDIT_ACCOUNT)}
      />
      <AccountRow
        testID="account-reset-password"
        title={translateText('resetPassword')}
        isGreyed={isOffline}
        onPress={guard(() => navigate(Routes.RESET_PASSWORD))}
      />
      <AccountRow
        {...socialRow(SocialProviderTypes.GOOGLE)}
        title="Google"
        logo={
          <View style={[styles.avatar, { backgroundColor: colors.white }]}>
            <GoogleLogo size={s(20)} />
          </View>
        }
      />
      <AccountRow
        {...socialRow(SocialProviderTypes.FB)}
        title="Facebook"
        logo={
          <View style={[styles.avatar, { backgroundColor: colors.facebookBlue }]}>
            <Icon name="facebook" color={colors.white} />
          </View>
        }
      />
    </SectionHeader>
  )
}

const useStyles = makeStyles(() => ({
  avatar: {
    alignItems: 'center',
    justifyContent: 'center',
    width: s(32),
    height: s(32),
    borderRadius: 2,
    boxShadow: '0 1px 3px #00000052',
  },
}))
