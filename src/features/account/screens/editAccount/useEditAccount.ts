import { useNavigation } from '@react-navigation/native'
import { useRef, useState } from 'react'

import { useFieldFocus } from '@/components/fields/useFieldFocus'
import { useFormErrors } from '@/components/fields/useFormErrors'
import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { show } from '@/core/dialog'
import { updateUser } from '@/features/session/userActions'
import { translateText } from '@/i18n/translate'
import { useGetUser } from '@/store/shared/hooks/useGetUser'
import { useLeaveGuard } from '@/store/shared/hooks/useLeaveGuard'
import { getUserId } from '@/store/shared/selectors'
import { useAppStore } from '@/store/shared/storeHooks'

import {
  type AccountForm,
  accountTextFields,
  editAccountConstraints,
  getUserChanges,
  toAccountForm,
} from './accountForm'

export function useEditAccount() {
  const { dispatch, getState } = useAppStore()
  const navigation = useNavigation()
  const user = useGetUser()
  const [isSaving, setIsSaving] = useState(false)
  const [initial] = useState(() => toAccountForm(user))
  const [form, setForm] = useState(initial)
  const changes = getUserChanges(initial, form)
  const isSaved = useRef(false)
  const { errors, findErrors } = useFormErrors(
    { ...form, email: form.email.trim() },
    editAccountConstraints,
  )
  const { connectField, focusFirstInvalid } = useFieldFocus(accountTextFields)

  /** Saves the changes, then calls `leave` to close the form. */
  async function saveAnd(leave: () => void) {
    const found = findErrors()
    if (found) return focusFirstInvalid(found)

    setIsSaving(true)
    const outcome = changes && (await dispatch(updateUser(changes)))
    setIsSaving(false)
    if (outcome?.ok === false) return showUnreportedFailure(outcome.error)
    if (!navigation.isFocused()) return
    isSaved.current = true
    leave()
  }

  useLeaveGuard(changes !== undefined, (leave) => {
    const isSignedOut = getUserId(getState()) === undefined
    if (isSaved.current || isSaving || isSignedOut) return false
    show({
      title: translateText('wouldYouLikeToSave'),
      cancelText: translateText('no'),
      confirmText: translateText('save'),
      onCancel: leave,
      onConfirm: () => void saveAnd(leave),
    })
    return true
  })

  const onChange = (changes: Partial<AccountForm>) =>
    setForm((before) => ({ ...before, ...changes }))

  return {
    form,
    errors,
    connectField,
    isSaving,
    onChange,
    onSavePress: () => saveAnd(() => navigation.goBack()),
  }
}
