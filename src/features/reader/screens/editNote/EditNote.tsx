import { useLayoutEffect } from 'react'

import { useSaveButton } from '@/components/header/useSaveButton'
import { translateText } from '@/i18n/translate'

import { NoteForm } from './NoteForm'
import { type EditNoteProps, useEditNoteHooks } from './useEditNoteHooks'

export function EditNote({ navigation, route }: EditNoteProps) {
  const { onSavePress, ...state } = useEditNoteHooks({ navigation, route })
  const { isNew, note } = route.params

  const title = translateText(isNew ? 'newNote' : 'editNote')
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title])
  useSaveButton({ testID: 'note-save', isSaving: state.isSaving, onPress: onSavePress })

  return <NoteForm note={note} {...state} />
}
