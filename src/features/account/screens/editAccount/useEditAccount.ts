import { useState } from 'react'

import { useEditorSave } from '@/components/fields/useEditorSave'
import { useFieldFocus } from '@/components/fields/useFieldFocus'
import { useFormErrors } from '@/components/fields/useFormErrors'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { applyChanges } from '@/features/session/applyChanges'
import { updateUser } from '@/features/session/userActions'
import { translateText } from '@/i18n/translate'
import { useGetUser } from '@/store/shared/hooks/useGetUser'
import { useAppDispatch } from '@/store/shared/storeHooks'

import {
  type AccountForm,
  accountTextFields,
  editAccountConstraints,
  getUserChanges,
  toAccountForm,
} from './accountForm'

const unchanged = { ok: true, result: undefined } as const

export function useEditAccount({ route }: ScreenProps<'EDIT_ACCOUNT'>) {
  const dispatch = useAppDispatch()
  const user = useGetUser()
  const [initial] = useState(() => toAccountForm(user))
  const [form, setForm] = useState(() =>
    toAccountForm(applyChanges(user, route.params?.unsaved ?? {})),
  )
  const changes = getUserChanges(initial, form)
  const { errors, findErrors } = useFormErrors(
    { ...form, email: form.email.trim() },
    editAccountConstraints,
  )
  const { connectField, focusFirstInvalid } = useFieldFocus(accountTextFields)

  function save() {
    const found = findErrors()
    if (found) return focusFirstInvalid(found)
    return changes ? dispatch(updateUser(changes)) : Promise.resolve(unchanged)
  }

  const { isSaving, onSavePress } = useEditorSave({
    isUnsaved: changes !== undefined,
    save,
    reopen: () => openTab(Routes.TABS_ACCOUNT, Routes.EDIT_ACCOUNT, { unsaved: changes }),
    title: translateText('account'),
    reopenText: translateText('editAccount'),
  })

  const onChange = (changed: Partial<AccountForm>) =>
    setForm((before) => ({ ...before, ...changed }))

  return { form, errors, connectField, isSaving, onChange, onSavePress }
}
