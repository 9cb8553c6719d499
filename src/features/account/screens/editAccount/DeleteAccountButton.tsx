import { useState } from 'react'
import { View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { Dialog } from '@/components/overlays/Dialog'
import { PasswordField } from '@/components/fields/PasswordField'
import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { ButtonTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import { leaveApp } from '@/core/navigationRef'
import { getAccounts } from '@/features/session/linkedAccountActions'
import { translateText } from '@/i18n/translate'
import { presence, validate } from '@/i18n/validation'
import type { AccountProof } from '@/services/api/accountFunctions'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppDispatch } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { closeAccount } from './closeAccount'

/** Asks for confirmation, and a user without a linked sign-in also for the password. */
export function DeleteAccountButton() {
  const styles = useStyles()
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const [isDeleting, setIsDeleting] = useState(false)
  const [isAskingPassword, setIsAskingPassword] = useState(false)
  const [password, setPassword] = useState('')
  const [isPasswordRefused, setIsPasswordRefused] = useState(false)
  const blankMessage = validate({ password }, { password: [presence] })?.password?.[0]
  const actions = { confirmText: translateText('delete'), cancelText: translateText('cancel') }

  async function deleteWith(proof: AccountProof) {
    setIsDeleting(true)
    const outcome = await dispatch(closeAccount(proof))
    if (outcome.ok) return leaveApp()
    setIsDeleting(false)
    showUnreportedFailure(outcome.error)
  }

  async function proveAndDelete() {
    setIsDeleting(true)
    // The service accepts only links that exist, and another device may have removed one.
    const links = await dispatch(getAccounts())
    setIsDeleting(false)
    if (!links.ok) return showUnreportedFailure(links.error)
    const [link] = links.result
    if (!link) return setIsAskingPassword(true)
    const { providerId, providerUserId } = link
    void deleteWith({ socialProviderId: providerId, socialProviderUserId: providerUserId })
  }

  function onDeleteAccountPress() {
    show({
      ...actions,
      title: translateText('areYouSureYouWant'),
      supportingText: translateText('thisActionCannotBeUndone'),
      onConfirm: () => void proveAndDelete(),
    })
  }

  function confirmPassword() {
    setIsPasswordRefused(blankMessage !== undefined)
    if (!blankMessage) void deleteWith({ password })
  }

  return (
    <View>
      <Button
        testID="account-delete"
        type={ButtonTypes.GHOST_LIGHT}
        text={translateText('deleteAccount')}
        analyticsName="accountDelete"
        disabled={!isConnected}
        isLoading={isDeleting}
        onPress={onDeleteAccountPress}
      />
      <Dialog
        {...actions}
        testID="password-dialog"
        visible={isAskingPassword}
        setIsVisible={setIsAskingPassword}
        supportingText={translateText('pleaseConfirmYourPassword')}
        onConfirm={confirmPassword}
        displayNewDialogOnConfirm={blankMessage !== undefined}
      >
        <PasswordField
          value={password}
          onChangeText={setPassword}
          helperText={isPasswordRefused ? blankMessage : undefined}
          autoComplete="current-password"
          containerStyle={styles.password}
        />
      </Dialog>
    </View>
  )
}

const useStyles = makeStyles(() => ({
  password: { marginHorizontal: layout.SCREEN_MARGIN, marginBottom: vs(20) },
}))
