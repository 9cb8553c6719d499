import { useState } from 'react'

import { showUnreportedFailure } from '@/components/showUnreportedFailure'
import { show } from '@/core/dialog'
import { navigate, navigationRef } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { createTempId } from '@/core/temporaryIds'
import { writeAnnotation } from '@/features/annotations/writeAnnotation'
import { formatDate } from '@/i18n/dates'
import { translateText } from '@/i18n/translate'
import { presence, validate, type ValidationErrors } from '@/i18n/validation'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch } from '@/store/shared/storeHooks'

export type EditNoteProps = ScreenProps<'CHAPTER_DETAIL_NOTE_EDIT' | 'NOTE_EDIT'>

const editNoteConstraints = { note: [presence] }

export function useEditNoteHooks({ navigation, route: { name, params } }: EditNoteProps) {
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const [isSaving, setIsSaving] = useState(false)
  const [noteText, setNoteText] = useState(params.unsavedText ?? params.note.notes)
  const [errors, setErrors] = useState<ValidationErrors<'note'>>({})

  function save() {
    const changes = { notes: noteText, updatedAt: formatDate(new Date(), 'yyyy-MM-dd HH:mm:ss') }
    if (!params.isNew) return writeAnnotation('notes', 'UPDATE', { ...params.note, ...changes })
    const { chapterStart: chapter, ...fields } = params.note
    return writeAnnotation('notes', 'CREATE', {
      ...fields,
      ...changes,
      chapter,
      id: createTempId(),
    })
  }

  async function onSavePress() {
    const found = validate({ note: noteText }, editNoteConstraints)
    setErrors(found ?? {})
    if (found) return
    if (!isConnected) return showNoConnectionDialog()

    const openerKey = navigation.getState().routes.at(-2)?.key
    setIsSaving(true)
    const outcome = await dispatch(save())
    setIsSaving(false)
    if (navigation.isFocused()) {
      return outcome.ok ? navigation.goBack() : showUnreportedFailure(outcome.error)
    }
    if (outcome.ok) return

    // The editor was closed before a slow save failed. It reopens with the text, but not unasked
    // over a screen to which the user has moved on.
    const unsaved = { ...params, unsavedText: noteText }
    if (navigationRef.getCurrentRoute()?.key === openerKey) {
      showUnreportedFailure(outcome.error)
      return navigation.push(name, unsaved)
    }
    show({
      supportingText: translateText('anUnknownErrorOccurredPlease'),
      confirmText: translateText('editNote'),
      cancelText: translateText('cancel'),
      onConfirm: () => navigate(Routes.CHAPTER_DETAIL_NOTE_EDIT, unsaved),
    })
  }

  return {
    noteText,
    setNoteText,
    errors,
    isSaving,
    onSavePress,
  }
}
