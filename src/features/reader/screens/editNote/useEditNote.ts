import { useState } from 'react'

import { useEditorSave } from '@/components/fields/useEditorSave'
import { useFormErrors } from '@/components/fields/useFormErrors'
import { push } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { writeAnnotation } from '@/features/annotations/writeAnnotation'
import { formatDate } from '@/i18n/dates'
import { translateText } from '@/i18n/translate'
import { presence } from '@/i18n/validation'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { getAnnotationTitle } from '../../getAnnotationTitle'

export type EditNoteProps = ScreenProps<'CHAPTER_DETAIL_NOTE_EDIT' | 'NOTE_EDIT'>

const editNoteConstraints = { note: [presence] }

async function refuseOffline() {
  // The question that "Save" answers closes first, and would take this dialog along.
  await Promise.resolve()
  showNoConnectionDialog()
  return { ok: false, error: { message: 'No connection', isShown: true } } as const
}

export function useEditNote({ route: { params } }: EditNoteProps) {
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const [noteText, setNoteText] = useState(params.unsavedText ?? params.note.notes)
  const { errors, findErrors } = useFormErrors({ note: noteText }, editNoteConstraints)

  function write() {
    const changes = { notes: noteText, updatedAt: formatDate(new Date(), 'yyyy-MM-dd HH:mm:ss') }
    if (!params.isNew) return writeAnnotation('notes', 'UPDATE', { ...params.note, ...changes })
    const { chapterStart: chapter, ...fields } = params.note
    return writeAnnotation('notes', 'CREATE', {
      ...fields,
      ...changes,
      chapter,
      id: params.noteId,
    })
  }

  function save() {
    if (findErrors()) return undefined
    return isConnected ? dispatch(write()) : refuseOffline()
  }

  const { isSaving, onSavePress } = useEditorSave({
    isUnsaved: noteText.trim() !== '' && noteText !== params.note.notes,
    save,
    // The user may be writing another note by then.
    reopen: () => push(Routes.CHAPTER_DETAIL_NOTE_EDIT, { ...params, unsavedText: noteText }),
    title: getAnnotationTitle('notes', params.note),
    reopenText: translateText('editNote'),
  })

  return { noteText, setNoteText, errors, isSaving, onSavePress }
}
