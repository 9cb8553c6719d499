import { useSaveButton } from '@/components/header/useSaveButton'
import { useScreenTitle } from '@/components/header/useScreenTitle'
import { translateText } from '@/i18n/translate'

import { NoteForm } from './NoteForm'
import { type EditNoteProps, useEditNote } from './useEditNote'

export function EditNote({ navigation, route }: EditNoteProps) {
  const { onSavePress, ...state } = useEditNote({ navigation, route })
  const { isNew, note } = route.params

  useScreenTitle(translateText(isNew ? 'newNote' : 'editNote'))
  useSaveButton({ testID: 'note-save', isSaving: state.isSaving, onPress: onSavePress })

  return <NoteForm note={note} {...state} />
}
