import { useState } from 'react'

import { showUnreportedFailure } from '@/components/showUnreportedFailure'
import type { ScreenProps } from '@/core/screenProps'
import { presence, validate, type ValidationErrors } from '@/i18n/validation'
import { useAddNoteMutation, useUpdateNoteMutation } from '@/services/rtkApi'
import { toQueryFailure } from '@/services/serviceBaseQuery'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'
import { getUserId } from '@/store/shared/selectors'
import { useAppSelector } from '@/store/shared/storeHooks'

export type EditNoteProps = ScreenProps<'CHAPTER_DETAIL_NOTE_EDIT' | 'NOTE_EDIT'>

const editNoteConstraints = { note: [presence] }

export function useEditNoteHooks({ navigation, route: { name, params } }: EditNoteProps) {
  const userId = useAppSelector(getUserId)
  const { isConnected } = useHasConnection()
  const [addNote, adding] = useAddNoteMutation()
  const [updateNote, updating] = useUpdateNoteMutation()
  const [noteText, setNoteText] = useState(params.unsavedText ?? params.note.notes)
  const [errors, setErrors] = useState<ValidationErrors<'note'>>({})

  const send = (userId: number) =>
    params.isNew
      ? addNote({
          userId,
          note: { ...params.note, notes: noteText, chapter: params.note.chapterStart },
        })
      : updateNote({ userId, noteId: params.noteId, note: noteText })

  async function onSavePress() {
    const found = validate({ note: noteText }, editNoteConstraints)
    setErrors(found ?? {})
    if (found || userId === undefined) return
    if (!isConnected) return showNoConnectionDialog()

    const { error } = await send(userId)
    if (!error) {
      if (navigation.isFocused()) navigation.goBack()
      return
    }
    showUnreportedFailure(toQueryFailure(error))
    // If the user closed the editor before a slow save failed, it reopens with their text.
    if (!navigation.isFocused()) navigation.push(name, { ...params, unsavedText: noteText })
  }

  return {
    noteText,
    setNoteText,
    errors,
    isSaving: adding.isLoading || updating.isLoading,
    onSavePress,
  }
}
