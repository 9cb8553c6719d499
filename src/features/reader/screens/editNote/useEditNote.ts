import { useState } from 'react'

import { useFormErrors } from '@/components/fields/useFormErrors'
import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { show } from '@/core/dialog'
import { navigate, navigationRef, whenAppShows } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { createTempId } from '@/core/temporaryIds'
import { writeAnnotation } from '@/features/annotations/writeAnnotation'
import { formatDate } from '@/i18n/dates'
import { translateText } from '@/i18n/translate'
import { presence } from '@/i18n/validation'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useLeaveGuard } from '@/store/shared/hooks/useLeaveGuard'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'
import { getUserId } from '@/store/shared/selectors'
import { useAppStore } from '@/store/shared/storeHooks'

import { getAnnotationTitle } from '../../getAnnotationTitle'

export type EditNoteProps = ScreenProps<'CHAPTER_DETAIL_NOTE_EDIT' | 'NOTE_EDIT'>

const editNoteConstraints = { note: [presence] }

export function useEditNote({ navigation, route: { name, params } }: EditNoteProps) {
  const { dispatch, getState } = useAppStore()
  const [userId] = useState(() => getUserId(getState()))
  const { isConnected } = useHasConnection()
  const [isSaving, setIsSaving] = useState(false)
  const [noteText, setNoteText] = useState(params.unsavedText ?? params.note.notes)
  const { errors, findErrors } = useFormErrors({ note: noteText }, editNoteConstraints)
  const unsaved = { ...params, unsavedText: noteText }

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

  /** Saves the note, then calls `leave` to close the editor. */
  async function saveAnd(leave: () => void) {
    if (findErrors()) return
    if (!isConnected) return showNoConnectionDialog()

    const openerKey = navigation.getState().routes.at(-2)?.key
    setIsSaving(true)
    const outcome = await dispatch(save())
    setIsSaving(false)
    if (navigation.isFocused()) {
      return outcome.ok ? leave() : showUnreportedFailure(outcome.error)
    }
    // After a sign-out, the next user must not see this text.
    if (outcome.ok || getUserId(getState()) !== userId) return

    // The editor was closed before the save failed. It opens again with the text, but asks first if
    // the user is on another screen by now.
    if (navigationRef.getCurrentRoute()?.key === openerKey) {
      showUnreportedFailure(outcome.error)
      return navigation.push(name, unsaved)
    }
    show({
      title: getAnnotationTitle('notes', params.note),
      supportingText: translateText('anUnknownErrorOccurredPlease'),
      confirmText: translateText('editNote'),
      cancelText: translateText('cancel'),
      onConfirm: () => navigate(Routes.CHAPTER_DETAIL_NOTE_EDIT, unsaved),
    })
  }

  const isUnsaved = noteText.trim() !== '' && noteText !== params.note.notes
  useLeaveGuard(isUnsaved, (leave) => {
    if (isSaving) return false
    if (getUserId(getState()) === undefined) {
      // The token has expired, maybe during this save. The editor opens again after the sign-in.
      whenAppShows(() => {
        if (getUserId(getState()) === userId) navigate(Routes.CHAPTER_DETAIL_NOTE_EDIT, unsaved)
      })
      return false
    }
    show({
      title: translateText('wouldYouLikeToSave'),
      cancelText: translateText('no'),
      confirmText: translateText('save'),
      onCancel: leave,
      onConfirm: () => void saveAnd(leave),
      // Without a connection, another dialog says so.
      displayNewDialogOnConfirm: !isConnected,
    })
    return true
  })

  return {
    noteText,
    setNoteText,
    errors,
    isSaving,
    onSavePress: () => saveAnd(() => navigation.goBack()),
  }
}
